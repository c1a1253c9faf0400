/*
 * Holds reader comments for selected articles and converts them to the fields of the comment
 * service. `hotCommentRanking` looks up the article of each thread and keeps the order of
 * `threads`, so the position in that list is the ranking. `promotedComments` takes the top of this
 * ranking and attaches the comments to article summaries for the recommendations. Nothing is
 * stored between calls: IDs and avatars are derived from the article ID and the comment's
 * position, so they stay the same as long as the order does.
 */
import { summary } from './articles.ts';
import type { Newsroom, Published } from './newsroom.ts';

/**
 * `isSealed` becomes the 1 or 0 of `comment_is_seal_available`. `answersAnother` makes the remark
 * a reply to the one directly before it in the same list, so it can't be used on the first remark
 * of an article.
 */
type Remark = { by: string; text: string; isSealed?: boolean; answersAnother?: boolean };

/** What readers say, by article; the most liked first. Those on top stand between the recommendations. */
const threads: [articleId: number, Remark[]][] = [
  [
    25001,
    [
      {
        by: '三楼的猫',
        text: '我们楼也有这样一只竹篮，不过是用来吊猫的。猫下去晒太阳，晒够了自己坐回篮子里，全楼谁在家谁拉。',
        isSealed: true,
      },
      {
        by: '余家小女儿',
        text: '文里的余淑珍是我妈。她现在每天五点就开始梳头，说要下楼吃饭，不能邋遢。',
      },
      {
        by: '一勺盐',
        text: '做了三十年饭，第一次知道“忌口用红笔写”可以这么温柔。',
        answersAnother: true,
      },
      { by: '北窗', text: '铃铛从高到低依次响起，读到这里眼睛热了。' },
    ],
  ],
  [
    63002,
    [
      {
        by: '收容车司机老贺',
        text: '我开了九年收容车，那天是第一次希望车里没有人上来。她每过一个路口都回头跟我摆手，说“你先走”，可我的工作就是不能先走。',
      },
      {
        by: '配速八分半',
        text: '第一名跑给世界看，最后一名跑给自己看，终点的灯两个都照。',
        isSealed: true,
      },
    ],
  ],
  [
    19003,
    [
      {
        by: '依赖树底下乘凉',
        text: '查了一下，我们公司的三个产品都在用他这九百行代码。今天组里凑钱给他买了一箱橙子，备注写的是：请慢慢吃，不着急修。',
        isSealed: true,
      },
    ],
  ],
  [
    50002,
    [
      { by: '语音转文字', text: '我妈发来五十九秒，前四十秒在问家里的狗听不听得见。' },
      {
        by: '会议纪要本人',
        text: '建议给每条语音配一个预告：本条共三件事，重点在第二十七秒。',
      },
      { by: '阿岑', text: '可是外婆走了以后，我最舍不得删的就是那些五十九秒。', isSealed: true },
    ],
  ],
  [
    7008,
    [
      {
        by: '还书箱',
        text: '馆员说按规定要罚五十一年的滞纳金，算出来够买一艘小船，正好去看他书里的海。',
      },
      { by: '蓝皮书虫', text: '十一岁的他要是知道这封信会寄到，大概当年就不会把书藏在床底下了。' },
    ],
  ],
  [
    1004,
    [
      {
        by: '十四户之一',
        text: '三年零两个月，我女儿从抱着上楼变成了自己跑上楼，现在电梯来了，她说不坐。',
      },
    ],
  ],
  [
    63001,
    [{ by: '葱花不要钱', text: '绝杀第二天去买豆腐，他多给了我一块，说今天的豆腐也是补时切的。' }],
  ],
  [
    23001,
    [
      {
        by: '责任编辑',
        text: '干了二十年报纸，最羡慕的就是“写错名字要登门更正”。那头牛后来找到了吗？',
      },
    ],
  ],
  [
    64002,
    [
      {
        by: '慢车乘务员小覃',
        text: '枇杷阿婆每次都给我留两个，说小的甜。三十八公里的时速，够她把一季的事讲完。',
      },
    ],
  ],
  [363001, [{ by: '半音', text: '松弦这个细节太好了。懂琴的人知道，那是在替主人照顾它。' }]],
  [
    22003,
    [{ by: '面粉过敏者', text: '豆腐和面包其实是一回事：都得半夜起来，都得等它自己愿意成形。' }],
  ],
  [
    20004,
    [
      {
        by: '账本第七页',
        text: '看完立刻去查，原来我给一个冥想软件交了四年钱，心情确实平静了，毕竟不知道。',
      },
    ],
  ],
  [
    206002,
    [
      {
        by: '夜班第十一年',
        text: '先把早晨变成晚上，再把邻居的装修变成梦。后面这一步文章没有教。',
      },
    ],
  ],
  [
    7005,
    [{ by: '低八度', text: '我就是那个小学合唱时被老师说“你对口型就好”的人。请问还招人吗？' }],
  ],
  [
    1005,
    [
      {
        by: '巡山的老郑',
        text: '相机是我背上去的，换了六次电池，摔坏过一次膝盖。看到它带着孩子走过去，值了。',
      },
    ],
  ],
  [
    25004,
    [{ by: '路由器绿灯', text: '我们家试了一次，发现爷爷会讲鬼故事，现在孩子天天要求断网。' }],
  ],
  [
    363006,
    [
      {
        by: '蓝天下的队员',
        text: '账单最后一行写的是“平安回家，已付清”。每次写到这里手都会停一下。',
      },
    ],
  ],
  [
    64005,
    [
      {
        by: '淡季居民',
        text: '我就住在那个小镇。冬天的海鸥不抢薯条，因为没有薯条，大家都很体面。',
      },
    ],
  ],
  [
    23002,
    [
      {
        by: '初二（三）班',
        text: '我们给它五十八分，是因为它写“妈妈在雨中送伞”，可是我妈说，没带伞就跑回来。',
      },
    ],
  ],
  [
    20008,
    [
      {
        by: '三楼靠窗的位子',
        text: '在那儿考上了教师编，现在每个周末去二楼吃面，算是还商场的人情。',
      },
    ],
  ],
  [
    22010,
    [
      {
        by: '拄拐杖的设计师',
        text: '走得慢的人看见的桥比较长。九张椅子我都坐过，第六张的风最好。',
      },
    ],
  ],
  [
    23010,
    [
      {
        by: '第二排同学',
        text: '老爷子上课从不迟到，还帮我们占座。他说烧锅炉的人，最怕火灭，也最怕天亮看不见星星。',
      },
    ],
  ],
];

/** How many articles the recommendations take from the top of the ranking. */
const PROMOTED = 5;

/**
 * Image folders for avatars. They must be scenes that the media URLs support. Changing the number
 * of entries gives most commenters another picture.
 */
const avatars = ['sea', 'forest', 'mountain', 'farm', 'skyline', 'festival'];

/** As the comment service tells of a comment that is promoted. */
function hotComment(
  { by, text, isSealed, answersAnother }: Remark,
  { id, title }: Published,
  at: number,
) {
  // Leaves room for 99 comments per article before IDs run into those of the next article. The
  // first remark on article 25001 gets 2500101. The third gets 2500103 and, as it answers another,
  // has 2500102 as its parent.
  const commentId = id * 100 + at + 1;
  // Gives a comment the same avatar folder on each call. For 2500101, the remainder of the
  // division by 6 is 3, which selects "farm".
  const avatar = avatars[commentId % avatars.length];
  return {
    comment_id: commentId,
    comment_parent_id: answersAnother ? commentId - 1 : 0,
    comment_to_user_id: 7000 + (commentId % 89),
    comment_category_id: 1,
    comment_user_avatar: `{sandbox}/media/${avatar}/${commentId}.webp?v=w160r1`,
    username: by,
    comment_content: text,
    comment_is_seal_available: isSealed ? 1 : 0,
    main_id: id,
    title,
    url: `{website}/article/${id}`,
  };
}

/** The articles whose readers say the most, each with what is said. */
export const hotCommentRanking = (newsroom: Newsroom) =>
  threads.flatMap(([id, said]) => {
    // The threads use numeric article IDs, but the lookup takes a string.
    const story = newsroom.story(String(id));
    // A thread whose article isn't found yields an empty array, which `flatMap` removes. As this
    // happens before `promotedComments` cuts the list, the next thread moves up and the
    // recommendations still get their full number if enough threads remain.
    return story ? [{ story, comments: said.map((one, at) => hotComment(one, story, at)) }] : [];
  });

/** What the recommendations show of it. */
export const promotedComments = (newsroom: Newsroom) =>
  hotCommentRanking(newsroom)
    .slice(0, PROMOTED)
    .map(({ story, comments }) => ({
      id: story.id,
      data: { ...summary(story), issueId: 0, comment: comments },
    }));
