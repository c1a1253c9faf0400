/*
 * Turns a result code into a message in the user's language and shows it in a toast.
 * `showResultMessage` reads the language from the store and passes it with the code to
 * `errorMessageFromCode`, which looks up the text or falls back to a general one. The toast type
 * does not affect the text.
 */
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { LANGUAGE_CURRENT, type Language } from '@/I18n/LanguageConstants';
import { t } from '@/I18n/translator';
import { put, type SagaGenerator, select } from '@/Store/effects';

/** Messages for the result codes of the comment API, in simplified and traditional Chinese. */
const messages: Readonly<Record<string, readonly [string, string]>> = {
  P0002: ['操作异常，请联络管理员', '操作異常，請聯絡管理員'],
  P0003: ['无数据，或数据不存在', '無數據，或數據不存在'],
  P0004: ['发布过于频密，请稍后再试', '發佈過於頻密，請稍後再試'],
  P0005: ['评论不存在', '評論不存在'],
  P0006: ['此评论限制每人评论一次，你已经发布评论', '此評論限制每人評論一次，您已經發佈評論'],
  P0007: ['此评论不可匿名评论', '此評論不可匿名評論'],
  P0008: ['此评论不可回应', '此評論不可回應'],
  P0009: ['用户被列入黑名单，无法操作', '用戶被列入黑名單，無法操作'],
  P0010: ['你无权限操作', '您無權限操作'],
  P0011: ['此评论不可编辑', '此評論不可編輯'],
  P0012: ['你已经点击赞好', '您已經點擊讚好'],
  P0013: ['取消失败，你没有点击过赞好', '取消失敗，您沒有點擊過讚好'],
  P0014: ['此用户已经被列入黑名单，不能重复加入', '此用戶已經被列入黑名單，不能重複加入'],
  P0015: ['账户异常，账户已被停用或删除', '賬戶異常，賬戶已被停用或刪除'],
  P0016: ['数据未发布，无法编辑', '數據未發佈，無法編輯'],
  P0017: ['敏感词系统异常', '敏感詞系統異常'],
  P0018: ['评论中含有禁止发布的敏感词', '評論中含有禁止發佈的敏感詞'],
  P0019: ['编辑表格和原数据表格不符', '編輯表格和原數據表格不符'],
  P0020: ['评分异常，数据不存在', '評分異常，數據不存在'],
  P0021: ['你已经作出举报，不能重复举报', '您已經做出檢舉，不能重複檢舉'],
  P0022: ['评论需要审核，审核通过后才能正常显示', '評論需要審核，審核通過後才能正常顯示'],
  P0023: [
    '评论中含有需审核的敏感词，审核通过后才能正常显示',
    '評論中含有需審核的敏感詞，審核通過後才能正常顯示',
  ],
  P0024: ['你已经点击负评', '您已經點擊負評'],
  P0025: ['取消失败，你没有点击过负评', '取消失敗，您沒有點擊過負評'],
  P0026: ['用户登录超时，请重新登录', '用戶登入超時，請重新登入'],
  P0028: ['评论超过字数限制', '評論超過字數限制'],
  P1008: [
    '您已在另一设备登录此账号，请于现有设备重新登录',
    '您已在另一設備登入此賬號，請於現有設備重新登入',
  ],
};

export function errorMessageFromCode(code: string, language?: Language): string {
  // A code that is not in the table gives an empty array, so both texts are undefined and the
  // fallback applies.
  const [simplified, traditional] = messages[code] ?? [];
  // Every language except `TW`, and also a missing language, gets the simplified text.
  const message = language === LANGUAGE_CURRENT.TW ? traditional : simplified;
  // `+` binds more tightly than `??`, so the code is added only to the general text: "P0027" is
  // not in the table and adds " (P0027)". An empty code adds nothing.
  return message ?? t('errorHappenRetry') + (code && ` (${code})`);
}

/** Shows the message for a result code in a toast. */
export function* showResultMessage(code = '', type: 'ERROR' | 'SUCCESS' = 'ERROR'): SagaGenerator {
  const language = yield* select((state) => state.language.current);
  yield* put(ToastrActions.addToast(errorMessageFromCode(code, language), type));
}
