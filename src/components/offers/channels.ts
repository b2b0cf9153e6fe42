/** The channels that bring the orders of other platforms, by the names of their tiles. Some names share one. */
const channels: Record<string, string> = {
  汽车加油: '1',
  省钱外卖: '1,2,36',
  快递寄件: '20',
  出行优惠: '168,15',
  花小猪打车: '15',
  蜜雪冰城: '134',
  华莱士: '29',
  美团: '1',
  饿了么: '2',
  同程出行: '28',
  肯德基: '5',
  电影票: '76,6',
  电影: '6',
  麦当劳: '7',
  百果园: '9',
  奈雪的茶: '10',
  瑞幸咖啡: '11',
  星巴克: '12',
  喜茶: '13',
  唯品会: '40',
  滴滴: '15',
  花小猪: '15',
  必胜客: '23',
  淘宝: '37',
  拼多多: '38',
  京东: '39',
  抖音本地生活: '22',
  京东外卖: '4',
}

/** The channel that brings the orders of a tile: 36 for those that have none of their own. */
export const channelOfTile = (name: string) => (Object.hasOwn(channels, name) ? channels[name]! : '36')
