/*
 * Redeems a code against a fake server and checks both results of the saga: the stored state and
 * the message of the alert. Each row pairs one response with the two.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { createFakeServer } from '@/Backend/createFakeServer';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { features } from '@/Shell/features';
import { pickSlices, startApp } from '@/Store/startApp';
import { MyMembershipPointActions } from '../Points/MyMembershipPointRedux';
import { referralSagas } from './referralSagas';

// Whatever one row stored would otherwise still be there for the next.
beforeEach(() => AsyncStorage.clear());

/**
 * Without arguments the list of errors is empty, which covers a rejection without a code.
 */
const createRejection = (...errors: number[]) => ({ status: 400, body: { errors } });

// The row with 8004 shows that the two texts can differ: the store gets a specific reason, the
// alert a general one.
test.each([
  {
    response: { body: { grantedPoints: 500 } },
    stored: { referralsSuccess: true, referralsErrorMessage: '', pointUpdated: true },
    alert: '恭喜您成功获得500积分，积分已存入你的帐号内！',
  },
  {
    response: { body: {} },
    stored: { referralsSuccess: true },
    alert: '恭喜您成功获得积分，积分已存入你的帐号内！',
  },
  {
    response: createRejection(8002),
    stored: { referralsSuccess: false, referralsErrorMessage: '你的帐号曾经被推荐' },
    alert: '你已领取过推荐奖赏。立即招募好友赚积分!',
  },
  {
    response: createRejection(8004),
    stored: { referralsErrorMessage: '你的手机号码未能使用' },
    alert: '系统繁忙，请稍后再试。',
  },
  {
    response: createRejection(),
    stored: { referralsErrorMessage: '发生错误，请重试' },
    alert: '系统繁忙，请稍后再试。',
  },
])('redeems a referral code: $response', async ({ response, stored, alert }) => {
  const server = createFakeServer(() => response);
  // Only the referral sagas run, although the slices come from all features.
  const { run, getState, actions } = await startApp(pickSlices(...features), {
    sagas: referralSagas,
  });
  await run(MyMembershipPointActions.referralsRequest('VX5001'));
  // The alert travels inside the navigation action, which must be the last one dispatched.
  expect(actions.at(-1)).toMatchObject({
    type: NavigationActions.goHomeWithAction.type,
    action: { props: { message: alert } },
  });
  expect(getState().myMembershipPoint.toObject()).toMatchObject(stored);
  expect(server.requests[0]?.body).toEqual({ code: 'VX5001' });
});
