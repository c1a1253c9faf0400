/*
 * Builds the pages of terms and instructions once, when the module loads, and keeps them as
 * finished HTML by path. Each entry hands a title and pairs of heading and text to one helper,
 * which puts them into the shared page layout.
 */
import { renderPage, vornix } from './page.ts';

/**
 * Title, headings and texts go into the markup without escaping here, so a less-than sign or an
 * ampersand in them must already be written as HTML.
 */
const renderTermsPage = (title: string, ...sections: [string, string][]) =>
  renderPage(
    vornix,
    title,
    `<article><h1>${title}</h1><p class="by">二〇二六年十二月一日起生效</p>
${sections.map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`).join('\n')}</article>`,
  );

/** Terms and instructions that the app links to, by path. */
export const terms: Readonly<Record<string, string>> = {
  '/Pages/TermsOfUse': renderTermsPage(
    '使用条款及细则',
    [
      '账户',
      '一个邮箱或手机号码只能注册一个账户。请不要把密码告诉别人；发现异常登录时，请立即重设密码。',
    ],
    [
      '评论与投稿',
      '您对自己发表的文字负责。含有广告、人身攻击或他人隐私的内容会被删除，屡次违规的账户会被停用。',
    ],
    ['版权', '文章、图片和视频的版权归本网站或作者所有。欢迎分享链接，转载全文请先取得书面许可。'],
    ['服务变更', '我们会在应用内提前三十天通知重要的变更。您不同意时，可以随时注销账户。'],
  ),
  '/Pages/PrivacyTerms': renderTermsPage(
    '私隐条例',
    [
      '我们收集什么',
      '注册时的邮箱或手机号码、您填写的昵称与生日，以及阅读记录。位置只在您允许之后读取。',
    ],
    [
      '用来做什么',
      '保存您的收藏与评论，推荐您可能关心的新闻，以及统计文章的阅读情况。我们不出售个人资料。',
    ],
    ['保存多久', '账户注销后三十天内删除个人资料；依法必须保留的交易记录除外。'],
    ['您的权利', '您可以随时查阅、更正或删除自己的资料，也可以拒绝直接促销。'],
  ),
  '/pages/points': renderTermsPage(
    '积分说明书',
    [
      '怎样赚取',
      '连续签到七天得七十分，填完一份读者问卷得一百五十分，推荐的朋友成为会员得五百分。',
    ],
    [
      '怎样使用',
      '在合作的书店和茶馆出示二维码，或扫描柜台上的二维码支付。会员之间也可以互相转送。',
    ],
    ['有效期', '积分自入帐起一年内有效，最早到期的先用。即将到期的积分会列在馀额下面。'],
  ),
};
