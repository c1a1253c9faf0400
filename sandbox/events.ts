/*
 * Builds sample events with tickets whose dates move with the day passed in, so the same rows stay
 * upcoming or past whenever the code runs. `rows` holds the texts and seats with a day offset and
 * an hour, and `createTicketedEvents` turns them into events with real dates. Nothing is cached: a
 * call returns new objects in the order of `rows`.
 */
import type { Scene } from './story.ts';

/** An event for which the member has tickets. */
type TicketedEvent = {
  sessionId: string;
  name: string;
  venue: string;
  scene: Scene;
  start: Date;
  end: Date;
  seats: readonly string[];
};

/**
 * Everything after the scene is a seat, one string per ticket. Texts may repeat within a row, so
 * they can't serve as keys.
 */
type Row = [
  days: number,
  hour: number,
  name: string,
  venue: string,
  scene: Scene,
  ...seats: string[],
];

/** Twelve future and twenty past events. `days` is relative to today. */
const rows: Row[] = [
  [
    1,
    19.5,
    '渡轮上的弦乐四重奏',
    '一号码头「长风」号',
    'sea',
    '上层甲板 3 排 7 座',
    '上层甲板 3 排 8 座',
  ],
  [2, 14, '旧船厂夜市：二十四家小店与一支铜管乐队', '旧船厂二号船坞', 'market', '入场'],
  [4, 10, '亲子天文课：自己做一架望远镜', '少年宫顶楼天文台', 'satellite', '成人', '儿童', '儿童'],
  [6, 20, '默片《灯塔看守人》与现场钢琴', '海港电影院', 'museum', '6 排 11 座'],
  [
    9,
    15,
    '县城联赛总决赛',
    '人民体育场',
    'stadium',
    '东看台 12 区 4 排 21 座',
    '东看台 12 区 4 排 22 座',
  ],
  [13, 9, '跟护林员走一遍苔藓步道', '青石岭林场', 'forest', '领队 方姐'],
  [17, 19, '秋声：古琴与电子乐', '市音乐厅小厅', 'festival', '2 排 5 座', '2 排 6 座'],
  [
    22,
    13.5,
    '“一碗面走过四十年”：葱油、雪菜与阳春的公开课，附老面馆后厨参观',
    '渡口面馆',
    'kitchen',
    '入场',
  ],
  [
    30,
    10,
    '铁道迷开放日：坐一次蒸汽机车',
    '老火车站',
    'railway',
    '2 车 14 座',
    '2 车 15 座',
    '2 车 16 座',
    '2 车 17 座',
  ],
  [41, 19.5, '话剧《最后一班渡轮》', '海港剧场', 'court', '楼座 1 排 9 座'],
  [56, 8, '海湾半程马拉松', '灯塔广场', 'skyline', '参赛号 2417'],
  [75, 18, '元宵灯会夜场', '老城南门', 'festival', '成人', '成人', '儿童'],
  [-1, 20, '诗歌夜：潮水来的时候不说话', '半亩茶书店', 'newsroom', '入场'],
  [-3, 14, '旧相机修理工作坊', '底片俱乐部', 'laboratory', '工位 5'],
  [-6, 19.5, '民谣三人行', '仓库 19', 'festival', '站席', '站席'],
  [-10, 10, '稻田里的一天', '下沙农场', 'farm', '成人', '儿童'],
  [-15, 15, '青年队热身赛', '人民体育场', 'stadium', '南看台 3 区 8 排 2 座'],
  [-21, 19, '室内乐：三首写给冬天的曲子', '市音乐厅小厅', 'museum', '5 排 12 座'],
  [-28, 9, '观鸟：候鸟的加油站', '河口湿地', 'sea', '领队 老秦', '领队 老秦'],
  [-35, 13, '咖啡杯测入门', '渡口咖啡', 'kitchen', '座位 3'],
  [-47, 20, '脱口秀：我妈又转发了', '仓库 19', 'newsroom', '4 排 1 座', '4 排 2 座'],
  [-60, 10, '博物馆之夜', '市博物馆', 'museum', '入场'],
  [-78, 16, '科学馆讲座：为什么海水不会溢出来', '科学馆报告厅', 'laboratory', '自由席'],
  [-95, 19, '夏夜露天电影', '灯塔广场', 'skyline', '草坪', '草坪', '草坪'],
  [-118, 8, '山地越野赛', '青石岭', 'mountain', '参赛号 308'],
  [-140, 14, '校园戏剧节闭幕演出', '第三中学礼堂', 'school', '9 排 20 座'],
  [-163, 10, '跟着医生学急救', '市立医院教学楼', 'hospital', '第 2 组'],
  [-190, 19.5, '爵士周：低音提琴独奏', '海港剧场', 'festival', '1 排 16 座'],
  [-221, 13, '春茶品鉴', '半亩茶书店', 'farm', '座位 1', '座位 2'],
  [-256, 9, '老城门修缮开放日', '老城南门', 'court', '入场'],
  [-290, 18, '船灯巡游', '一号码头', 'sea', '观景台'],
  [-330, 15, '新年音乐会', '市音乐厅大厅', 'festival', '12 排 7 座', '12 排 8 座'],
];

/**
 * In milliseconds.
 */
const HOUR = 3600_000;

/** Creates the events from `rows`. Each event lasts two hours. */
export const createTicketedEvents = (today: Date): TicketedEvent[] =>
  rows.map(([days, hour, name, venue, scene, ...seats], at) => {
    // Counts calendar days in the local time zone and drops the time of day of `today`. `Date`
    // carries days beyond the month over: 28 January with `days` 6 gives 34 January, which is 3
    // February.
    const midnight = new Date(today.getFullYear(), today.getMonth(), today.getDate() + days);
    // Hours may be fractions: 19.5 becomes 19:30, unless the clocks change earlier that day, as
    // this adds elapsed time to midnight.
    const start = new Date(midnight.getTime() + hour * HOUR);
    const end = new Date(start.getTime() + 2 * HOUR);
    // IDs follow the position in `rows`, from 8101 to 8132, so a row inserted in between changes
    // the ID of each later event.
    return { sessionId: String(8101 + at), name, venue, scene, start, end, seats };
  });
