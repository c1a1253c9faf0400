/*
 * Defines the sample issues as plain data. An issue doesn't list its articles but is tied to them
 * by `scene`, so a story joins or leaves an issue when its scene changes. `toIssueResponse` in
 * `articles.ts` turns issues, once they have an ID, a time and stories, into what the app
 * receives.
 */
import type { Scene } from '../story.ts';
import { seaGalleries } from './seaGalleries.ts';

/** A collection of stories about one topic: those whose sample image shows the same `scene`. */
export type Issue = {
  title: string;
  /**
   * The label of the issue's format, sent as `issueType.publishName`. It doesn't affect which
   * blocks the issue gets.
   */
  type: string;
  /**
   * One string per paragraph.
   */
  teaser: string[];
  /**
   * Also the folder of the issue's images. At least one story must have this scene, as the summary
   * of an issue reads its first story.
   */
  scene: Scene;
  /** Added after the blocks that every issue has. */
  blocks?: object[];
};

/**
 * Each entry has a different scene, which keeps a story from appearing in two issues.
 */
export const issues: Issue[] = [
  {
    title: '山里来信',
    type: '专题',
    teaser: [
      '挑山工、救援队、住在雪线边上的人，还有一台上不了台阶的机器狗。山不说话，他们替它说了几句。',
    ],
    scene: 'mountain',
  },
  {
    title: '铁轨上的生活',
    type: '专题',
    teaser: [
      '有人赶时间，有人正想把时间放慢。从川西小站到里斯本的坡道，铁轨把许多普通的日子连在一起。',
      '我们坐上慢车、地铁和末班车，记下车厢里的芹菜味、检修库里的回声，还有一把等了三年的二胡。',
    ],
    scene: 'railway',
  },
  {
    title: '厨房里有答案',
    type: '特别策划',
    teaser: [
      '一口锅能养活一条巷子，也能让一栋楼的人坐到一起。',
      '这一组故事从灶台出发：社区食堂的账本、医院减盐的办法、不肯“太准”的机器人，以及凌晨四点的热干面。',
    ],
    scene: 'kitchen',
  },
  {
    title: '看海的人',
    type: '影像专题',
    teaser: ['守灯塔的、调度集装箱的、把迷路的海鹦送回海上的。海很大，他们各自守着其中一小块。'],
    scene: 'sea',
    blocks: seaGalleries,
  },
  {
    title: '课堂之外的一课',
    type: '专题',
    teaser: [
      '孩子们量过楼高，办过报纸，为一个新同学学会了手语；大人们回到夜校，从修水龙头学起。',
      '学校还能教什么？答案常常写在黑板以外的地方。',
    ],
    scene: 'school',
  },
  {
    title: '医院里看不见的人',
    type: '深度',
    teaser: [
      '夜班护士、看片子的算法、一天做两千六百份饭的厨房。把病人托住的，不只是诊室里的那双手。',
    ],
    scene: 'hospital',
  },
  {
    title: '城市怎样对待走得慢的人',
    type: '深度',
    teaser: [
      '一部电梯谈了三年，一张长椅改变一条街。',
      '城市的好坏，藏在那些很少被拍进宣传片的细节里。我们请设计师、邮递员和遛狗的人，各自画了一张地图。',
    ],
    scene: 'skyline',
  },
  {
    title: '法槌落下之前',
    type: '图解',
    teaser: ['健身卡、教堂钟声、一粒争议进球。五个小案子，说清楚五条与你有关的规则。'],
    scene: 'court',
  },
  {
    title: '田野正在变聪明',
    type: '特别策划',
    teaser: ['砍掉三分之一的果树，给天气买一份保险，向图书馆借一斤土豆。种地的人，一直在想办法。'],
    scene: 'farm',
  },
  {
    title: '灯火与锣鼓',
    type: '影像专题',
    teaser: ['扎灯、划龙舟、舞狮头，老手艺在新的夜晚里亮起来。'],
    scene: 'festival',
  },
  {
    title: '抬头看见星星',
    type: '专题',
    teaser: ['关掉一千盏灯，发射一颗鞋盒大的卫星，七十三岁去读天文系。有些人一直记得抬头。'],
    scene: 'satellite',
  },
  {
    title: '舍不得扔的东西',
    type: '专题',
    teaser: ['一艘古船、一卷胶片、半张车票。它们留下来，是因为有人不肯让它们走。'],
    scene: 'museum',
  },
];
