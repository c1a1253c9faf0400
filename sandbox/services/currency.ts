import encodeQR from 'qr';
import sharp from 'sharp';
import { getAccountId, getMemberStore, type Member } from '../members.ts';
import { getPointAccounts, type RecordedTransaction } from '../points/pointAccounts.ts';
import { rewardErrors, rewards } from '../points/rewards.ts';
import { get, post, type Request, respond, type Service } from '../service.ts';
import { decodeJwt } from './auth.ts';

/**
 * The points API. Sign in by phone, see `appApi.ts`:
 *
 * | phone (852)  | points                                                                         |
 * | ------------ | ------------------------------------------------------------------------------ |
 * | 9111 0001    | 阿莲: more than a year of transactions; 300 points expire soon                 |
 * | 9111 0015    | 老周: 1,234,567 points                                                         |
 * | 9111 0016    | 小满: 60 points; can neither pay nor collect, and gets no QR code (6001)       |
 * | 9111 0017    | 方姐: no points and no transactions                                            |
 * | any other    | 200 points                                                                     |
 *
 * | scanned code          | result of paying or collecting                                        |
 * | --------------------- | --------------------------------------------------------------------- |
 * | a member's QR code    | transfers the points and notifies the member; valid 70 seconds (6007) |
 * | shop                  | always succeeds                                                       |
 * | empty                 | has no points: collecting is rejected (6004)                          |
 * | old                   | expired (6007)                                                        |
 * | any other             | invalid (6006)                                                        |
 *
 * | redemption code | result                                                       |
 * | --------------- | ------------------------------------------------------------ |
 * | AB/12 x         | 120 points                                                   |
 * | USED            | already redeemed: rejected with texts for the user (6008)    |
 * | LIMIT           | daily limit reached: rejected with texts for the user (6010) |
 * | any other       | rejected without an error code                               |
 *
 * Other errors:
 *
 * - 2000, 2001: the token is missing or has expired
 * - 6003: the member has no phone number
 * - 6005: the payment is above the balance
 * - no error code: the amount is missing, or `currencyTypeId` is not 1
 *
 * A repeated request transfers the points again.
 */
export const currency: Service = (sandbox) => {
  const members = getMemberStore(sandbox);
  const pointAccounts = getPointAccounts(sandbox);

  const forMember =
    (handle: (member: Member, request: Request) => unknown) => (request: Request) => {
      const token = request.headers.authorization?.replace(/^Bearer /, '');
      const member = members.findByToken(token);
      if (!member) return respondWithErrorCode(2000, 401);
      const isExpired = Number(decodeJwt(token)?.exp) * 1000 < Date.now();
      return isExpired ? respondWithErrorCode(2001, 401) : handle(member, request);
    };
  const withPhone = (handle: (member: Member, request: Request) => unknown) =>
    forMember((member, request) =>
      hasPhoneLogin(member) ? handle(member, request) : respondWithErrorCode(6003),
    );

  /**
   * Creates the handler of a payment. "pay" transfers points to the scanned member, "collect" from the scanned
   * member.
   */
  const createTransferHandler = (verb: 'pay' | 'collect') =>
    withPhone((member, { body }) => {
      const { toAccountToken, fromAccountToken, amount, currencyTypeId } = getFormFields(body);
      if (currencyTypeId !== POINTS) return respond(422, {});
      const code = pointAccounts.findCode(
        String(verb === 'pay' ? toAccountToken : fromAccountToken),
      );
      if (!code || code.memberId === member.id) return respondWithErrorCode(6006);
      if (code.expiresAt < Date.now()) return respondWithErrorCode(6007);
      if (typeof amount !== 'number' || !Number.isSafeInteger(amount) || amount <= 0)
        return respond(422, {});
      const [from, to] = verb === 'pay' ? [member.id, code.memberId] : [code.memberId, member.id];
      if (pointAccounts.getBalance(from) < amount)
        return respondWithErrorCode(verb === 'pay' ? 6005 : 6004);
      pointAccounts.addTransaction(from, `支付给 ${members.getName(to)}`, -amount);
      pointAccounts.addTransaction(to, `收取自 ${members.getName(from)}`, amount);
      const accountId = getAccountId(code.memberId);
      sandbox.feeds.add(
        { feed: 'transactionNoti', accountId },
        {
          verb,
          isSuccess: true,
          amount,
          actor: getAccountId(member.id),
          targetAccountId: accountId,
        },
      );
      return {};
    });

  return [
    get(
      'points/balances',
      forMember((member) => ({
        balance_amount: pointAccounts.getBalance(member.id),
        has_binding_phone: hasPhoneLogin(member),
        isWhitelisted: hasPhoneLogin(member) && member.id !== NOT_WHITELISTED_ID,
        transactions: pointAccounts
          .getTransactions(member.id)
          .slice(0, 5)
          .map(toTransactionResponse),
        ...(member.id === 5001 && {
          recently_expire_amount: 300,
          recently_expire_at: formatInPublisherTimeZone(
            new Date(sandbox.startedAt.getTime() + MONTH),
          ),
        }),
      })),
    ),
    get(
      'points/transactions',
      forMember((member, { query }) => {
        const [page, limit] = [Number(query.page ?? 1), Number(query.limit ?? 20)];
        const all = pointAccounts.getTransactions(member.id);
        return {
          pagination: { current_page: page, last_page: Math.max(1, Math.ceil(all.length / limit)) },
          data: all.slice((page - 1) * limit, page * limit).map(toTransactionResponse),
        };
      }),
    ),
    post(
      'currency/accounts/token',
      withPhone(async (member) => {
        if (member.id === NOT_WHITELISTED_ID) return respondWithErrorCode(6001);
        const { token, secToExpire } = pointAccounts.issueCode(member.id);
        return { data: { token, secToExpire, qrCodeDataUri: await createQrCodeDataUri(token) } };
      }),
    ),
    post('currency/pay', createTransferHandler('pay')),
    post('currency/collect', createTransferHandler('collect')),
    post(
      'points/rewards/redeem',
      withPhone((member, { body }) => {
        // The app sends "AB/12 x" as "AB-12%20x". The keys of `rewards` also contain hyphens instead of slashes.
        const code = decodeURIComponent(String(getFormFields(body).code));
        const reward = rewards[code];
        if (!reward) return respond(400, rewardErrors[code] ?? {});
        pointAccounts.addTransaction(member.id, reward.header, reward.amount);
        return reward;
      }),
    ),
  ];
};

const MONTH = 30 * 24 * 3_600_000;
const NOT_WHITELISTED_ID = 5003;
/** The only currency in the sandbox. */
const POINTS = 1;

const respondWithErrorCode = (code: number, status = 400) => respond(status, { errors: [code] });
const hasPhoneLogin = ({ logins }: Member) => logins.some(({ method }) => method === 'phone');
const getFormFields = (body: unknown): Record<string, unknown> =>
  typeof body === 'object' && body !== null ? { ...body } : {};

const toTransactionResponse = ({ id, title, points, time }: RecordedTransaction) => ({
  id,
  title,
  direction: points < 0 ? 'out' : 'in',
  amount: Math.abs(points),
  created_at: formatInPublisherTimeZone(time),
});

/** Formats a date in the publisher's time zone: "2026-03-01T08:30:00+08:00". */
const formatInPublisherTimeZone = (date: Date) =>
  new Date(date.getTime() + 8 * 3_600_000).toISOString().replace(/\.\d+Z$/, '+08:00');

/** Creates a QR code as a PNG image, as native image views don't render SVG. */
const createQrCodeDataUri = async (text: string) => {
  const picture = sharp(Buffer.from(encodeQR(text, 'svg', { border: 2 })), { density: 1000 });
  return `data:image/png;base64,${(await picture.png().toBuffer()).toString('base64')}`;
};
