/*
 * Builds a comment from an index: each step picks the next message and name and sets a time 4000
 * seconds earlier. The overrides come last, so they win.
 */
import type { CommentRenderObject } from './CommentRenderObject';

/**
 * With four messages and five names, the same pair returns only after 20 comments.
 */
const MESSAGES = [
  '在海边住了三十年，第一次看到这么多人一起把沙滩收拾干净。希望明年还有。',
  '我们那条街也该有这样一天。',
  '孩子们捡得最认真，还把瓶盖按颜色分好了，说要做成一幅画挂在学校里，让以后来的人都看得到。谢谢所有早起的人，也谢谢送热茶来的那家小店。',
  '下次叫上我！',
];
const NAMES = [
  '林远',
  '海边的早起鸟',
  '陈小满',
  '一个名字长得一行放不下、两行也放不下、所以后面要省略掉的老读者和他的三只猫和一条叫做星期天的狗',
  null,
];

/** Creates a comment for the component gallery and for tests. */
export const createSampleComment = (
  overrides: Partial<CommentRenderObject> = {},
  index = 0,
): CommentRenderObject => ({
  articleId: '1001',
  id: String(index + 1),
  userId: `zabro_${index + 100}`,
  fansPageId: '',
  username: NAMES[index % NAMES.length] ?? null,
  userImage: '',
  likeCount: 0,
  liked: false,
  message: MESSAGES[index % MESSAGES.length] ?? '',
  createdAt: String(Math.trunc(Date.now() / 1000) - index * 4000),
  replies: [],
  ...overrides,
});
