/** Points and result texts, by redemption code. */
export const rewards: Readonly<Record<string, { header: string; amount: number } & Texts>> = {
  'AB-12 x': {
    title: '兑换成功',
    icon: 'icoTransactionIn',
    header: '城市夜跑纪念卡',
    amount: 120,
    footer: '积分已经存入你的帐号，一年内有效',
  },
};

type Texts = { title: string; icon: string; footer: string };

/** Error responses, by redemption code. If a text is missing, the app shows its default text. */
export const rewardErrors: Readonly<Record<string, object>> = {
  USED: {
    errors: [6008],
    text: {
      title: '兑换通知',
      icon: 'icoTransactionError',
      header: '兑换码已使用',
      body: '每张纪念卡只能兑换一次',
      footer: '如有疑问，请带同纪念卡到活动服务台查询。',
    },
  },
  LIMIT: {
    errors: [6010],
    text: { header: '今天兑换得够多了', body: '每天最多兑换三次，明天再来' },
  },
};
