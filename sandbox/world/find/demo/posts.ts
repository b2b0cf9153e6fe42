/*
 * Holds the written posts of the find feed and turns them into full records. seedPosts flattens
 * the groups, gives out ids by place, sorts the oldest first and then fills in markup, file paths,
 * views and times. The ids must be given before the sort, because they come from the place in the
 * group and not from the time. Oldest first matches the way later posts are added at the end of
 * world.posts. From the world itself it needs nothing but the clock.
 */
import type { World } from '../..'
import { day, now } from '../../clock'
import { demo } from '../../people/demo'
import type { Post } from '../posts'

/**
 * What has to be written by hand for a post; type, id, views and createtime are worked out. The id
 * is the group's place times 100 plus the place within it: the first under want is 101, the first
 * under show 201. A story put in before others therefore shifts their ids, and with them the
 * comments and likes derived from those ids. More than 100 stories in one group would run into the
 * ids of the next.
 */
interface Words {
  user: number
  /** Paragraphs. */
  text: string[]
  /** As the sandbox draws them. */
  images?: string[]
  /** A video with its cover, in place of pictures. */
  clip?: string
  /**
   * Ids of goods, in the order in which the post shows them. postRecord leaves out those that are
   * not found or no longer listed.
   */
  goods: number[]
  /**
   * Counted back from the world's clock at seeding, so a post is equally old whenever the world is
   * made. It also decides the order: 190 hours comes before 2. Keep it well above the few seconds
   * that a new post spends in its stages, or the post starts out hidden from others.
   */
  hoursAgo: number
  /**
   * Left out, it becomes false. With true the post stays in the world, but stateOf reports hazard
   * however old it is, so its author alone still gets it.
   */
  hazard?: true
  /** The live room that it is about. */
  room?: number
}

/**
 * Short for several drawings of one icon: views('scarf', 1, 3) gives goods/scarf/1 and
 * goods/scarf/3. seedPosts puts /demo/ before and .svg after, so neither belongs here.
 */
const views = (icon: string, ...numbers: number[]) => numbers.map(number => `goods/${icon}/${number}`)

/** What shops have on their shelves, and what people make of it. The latest first. */
const stories: Partial<Record<Post['type'], Words[]>> = {
  want: [
    {
      user: 19,
      hoursAgo: 2,
      text: [
        '周末就做这道：空气炸锅版蒜香大虾。',
        '虾背划一刀，蒜末、生抽、一勺油拌匀，180度12分钟。外壳酥，虾肉弹，孩子连吃八个。',
      ],
      images: [
        'scene/shrimp/garlic/cooking',
        'scene/cooking/shrimp/lemon',
        'scene/shrimp/fork-and-knife-with-plate/beer-mug',
      ],
      goods: [103, 505],
    },
    {
      user: 24,
      hoursAgo: 9,
      text: ['租的小阳台，花了不到三百块。下班回来窝在这里，手机都不想看了。'],
      images: [
        'scene/couch-and-lamp/potted-plant/cat-face',
        'scene/potted-plant/candle/sun',
        'scene/candle/crescent-moon/sparkles',
        'scene/hot-beverage/open-book/potted-plant',
      ],
      goods: [1005, 1003, 305],
    },
    {
      user: demo.member,
      hoursAgo: 30,
      text: ['办公桌上的小幸福：一壶熟普，两块黑巧。下午三点准时续命。'],
      images: [
        'scene/teapot/chocolate-bar/leaf-fluttering-in-wind',
        'scene/chocolate-bar/hot-beverage/notebook',
      ],
      goods: [401, 605],
    },
    {
      user: 20,
      hoursAgo: 52,
      text: ['新手跑步第30天，体重没怎么变，睡眠好太多。鞋别买贵的，先买合脚的。'],
      images: ['scene/running-shoe/full-moon/watch'],
      goods: [801, 806],
    },
    {
      user: 32,
      hoursAgo: 75,
      text: ['自制青梅气泡酒：梅酒一份，苏打水两份，几颗冰块，一片柠檬。好喝到想把夏天留住。'],
      images: [
        'scene/tropical-drink/lemon/sun',
        'scene/clinking-glasses/lemon/ice',
        'scene/lemon/sparkles/tropical-drink',
        'scene/sun/clinking-glasses/grapes',
        'scene/ice/lemon/tropical-drink',
      ],
      goods: [1202],
    },
    {
      user: demo.friend,
      hoursAgo: 120,
      text: ['爬山看日出，凌晨三点出发。鞋底稳，心里就稳。'],
      images: ['scene/hiking-boot/mountain/sun', 'scene/sunrise-over-mountains/hiking-boot/backpack'],
      goods: [802],
    },
    {
      user: demo.member,
      hoursAgo: 190,
      text: ['加我好友，低价代购，量大从优。'],
      images: ['scene/handbag/money-bag/coin'],
      goods: [705],
      hazard: true,
    },
  ],
  show: [
    {
      user: 13,
      hoursAgo: 5,
      text: ['磁力片到了，两个小时，客厅长出一座城堡。边角真的不扎手。'],
      images: [
        'scene/puzzle-piece/castle/teddy-bear',
        'scene/castle/star/puzzle-piece',
        'scene/teddy-bear/puzzle-piece/crayon',
      ],
      goods: [1101],
    },
    {
      user: 18,
      hoursAgo: 26,
      text: ['给老伴买的羊绒围巾，嘴上说浪费，出门就没摘下来过。'],
      images: views('scarf', 1, 3),
      goods: [704],
    },
    {
      user: 29,
      hoursAgo: 60,
      text: ['小个子穿这条裙子，终于不用改腰线了。'],
      images: ['goods/dress/2', 'scene/dress/cherry-blossom/handbag', 'goods/dress/4'],
      goods: [701],
    },
    {
      user: 16,
      hoursAgo: 98,
      text: ['键盘换了静音轴，室友说世界清净了。'],
      images: views('keyboard', 0, 1, 2, 4),
      goods: [204],
    },
  ],
  new: [
    {
      user: 16,
      hoursAgo: 12,
      text: ['桌面音箱补货到仓，木纹款只有六十台。', '今晚八点前下单，明天发出。'],
      images: views('radio', 0),
      goods: [203],
    },
    {
      user: 28,
      hoursAgo: 20,
      text: ['今年的五常新米脱壳了。米粒透亮，煮的时候隔壁都能闻到香。'],
      images: views('sheaf-of-rice', 0, 1, 2),
      goods: [503, 504],
    },
    {
      user: 3,
      hoursAgo: 44,
      text: ['头春的古树茶饼开仓，先到先得。'],
      images: views('teapot', 0, 2),
      goods: [401, 402, 404],
    },
  ],
  activity: [
    {
      user: 11,
      hoursAgo: 16,
      text: ['好物节倒计时三天：满199减30，红包还能叠加。清单先收藏，到点不慌。'],
      images: ['poster/gift'],
      goods: [102, 105, 104],
    },
    {
      user: 3,
      hoursAgo: 140,
      text: ['晒出你的茶桌，点赞前三名送柴烧公道杯一只。'],
      images: ['poster/tea'],
      goods: [404],
    },
  ],
  live: [
    {
      user: 3,
      room: 1,
      hoursAgo: 1,
      text: ['茶山直播中：顾掌柜现场开饼，边喝边聊，红包不断。'],
      images: [
        'scene/teapot/studio-microphone/mountain',
        ...views('teapot', 1),
        ...views('leaf-fluttering-in-wind', 0),
      ],
      goods: [401, 402],
    },
    {
      user: 22,
      room: 2,
      hoursAgo: 36,
      text: ['回放：秋冬三件外套，怎么穿都不臃肿。'],
      images: ['scene/coat/studio-microphone/scarf', ...views('coat', 2), ...views('scarf', 0)],
      goods: [703, 704],
    },
  ],
  video: [
    {
      user: 3,
      clip: 'tea',
      hoursAgo: 4,
      text: ['一泡好茶，水先烧到刚刚好。顾掌柜教你三步醒茶。'],
      goods: [401, 404],
    },
    {
      user: 28,
      clip: 'fruit',
      hoursAgo: 7,
      text: ['清晨五点的草莓棚，摘下来还带着露水。'],
      goods: [502, 501],
    },
    {
      user: 22,
      clip: 'wear',
      hoursAgo: 11,
      text: ['一条围巾的四种系法，最后一种最暖和。'],
      goods: [704, 703],
    },
    { user: 24, clip: 'home', hoursAgo: 15, text: ['十分钟收拾出一张想赖着不走的床。'], goods: [1001, 1002] },
    {
      user: 21,
      clip: 'snacks',
      hoursAgo: 23,
      text: ['现炒栗子出锅的声音，隔着屏幕都香。'],
      goods: [601, 602],
    },
    { user: 25, clip: 'sport', hoursAgo: 33, text: ['跑前三分钟，膝盖会感谢你。'], goods: [801, 805] },
    { user: 26, clip: 'beauty', hoursAgo: 47, text: ['换季脸干起皮？先把顺序涂对。'], goods: [901, 905] },
    {
      user: 13,
      clip: 'toys',
      hoursAgo: 70,
      text: ['下雨天在家，一盒磁力片玩了一下午。'],
      goods: [1101, 1104],
    },
  ],
}

/**
 * Stands in for the drawn pictures when a story names a clip: 'tea' gives /demo/video/tea.jpg and
 * /demo/video/tea.mp4. The cover has to be the first image, since postRecord takes cover_url from
 * there. The duration must not be 0, or the video would be treated as an uploaded one and fitted
 * with contain instead of cover.
 */
const clip = (name: string) => ({
  images: [`/demo/video/${name}.jpg`],
  video: { url: `/demo/video/${name}.mp4`, duration: 8 },
})

/** They stand in the order of their times; what is told here keeps its numbers whatever else comes. */
export const seedPosts = (world: World): Post[] =>
  Object.entries(stories)
    .flatMap(([type, told], group) =>
      told.map((words, index) => ({
        ...words,
        type: type as Post['type'],
        id: (group + 1) * 100 + index + 1,
      })),
    )
    .sort((a, b) => b.hoursAgo - a.hoursAgo)
    .map(({ text, images = [], clip: video, goods, hoursAgo, hazard = false, ...post }) => ({
      ...post,
      content: text.map(words => `<p>${words}</p>`).join(''),
      ...(video ? clip(video) : { images: images.map(image => `/demo/${image}.svg`) }),
      goods,
      hazard,
      views: 180 + ((post.id * 977) % 5200),
      createtime: Math.floor(now(world) - hoursAgo * (day / 24)),
    }))
