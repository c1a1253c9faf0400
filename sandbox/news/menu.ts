/** The kinds of channels, as values of the API field `desc`. The app shows fixed channels before default ones. */
const [fixed, standard, elsewhere] = [
  'APP_CHANNEL_FIXED',
  'APP_CHANNEL_DEFAULT',
  // Channels of the publisher's other products. The app must not show them.
  'WEB_CHANNEL',
];

const channels: [name: string, actionType: string, actionLink: string, desc: string][] = [
  ['首页', 'DEFINED_ACTION', 'homepage', fixed],
  ['中国', 'CATEGORY', '1', standard],
  ['国际', 'CATEGORY', '22', standard],
  ['站内公告', 'CUSTOM_URL', '{website}/notice', elsewhere],
  ['热点', 'DEFINED_ACTION', 'app_popular', fixed],
  ['专题', 'CATEGORY', '35', standard],
  ['财经', 'CATEGORY', '20', standard],
  // Opens a deep link. This channel has no list of its own.
  ['直播', 'CUSTOM_DEEPLINk', 'zabro://liveevent?code=harbour', standard],
  ['科技', 'CATEGORY', '19', standard],
  ['社会', 'CATEGORY', '363', standard],
  ['体育', 'CATEGORY', '63', standard],
  ['影像', 'CATEGORY', '18', standard],
  ['视频', 'CATEGORY', '4', standard],
  ['文化', 'CATEGORY', '7', standard],
  ['生活', 'CATEGORY', '25', standard],
  ['健康', 'CATEGORY', '206', standard],
  ['教育', 'CATEGORY', '23', standard],
  ['旅游', 'CATEGORY', '64', standard],
  ['观点', 'CATEGORY', '50', standard],
  ['博客', 'CATEGORY', '39', standard],
  ['早报', 'CUSTOM_URL', '{website}/morning', standard],
  ['内部测试', 'CATEGORY', '1', ''],
];

export const menu = channels.map(([publishName, actionType, actionLink, desc], at) => ({
  id: at + 1,
  publishName,
  actionType,
  actionLink,
  desc,
  children: [],
}));
