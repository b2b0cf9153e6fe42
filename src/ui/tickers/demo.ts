export const faces = ['woman', 'man', 'cook', 'boy', 'artist', 'farmer'].map(
  name => `/demo/face/${name}-light.svg`,
)

export const winners = Array.from({ length: 45 }, (_, index) => ({
  user: { avatar: faces[index % faces.length]!, nickname: `第${index + 1}位` },
  redpacket: (3.8 + index * 1.7).toFixed(2),
}))
