import { defineClient, get, post } from '@/Backend/client';
import { memberToken } from '@/Backend/memberToken';
import * as device from '@/Platform/device';
import { isMemberTokenRejected, parseBalance, parseTransactionPage } from './CurrencyParsers';

/** The membership points; there is no other currency. */
const currencyTypeId = 1;

/**
 * The member's points. Every call goes out once: what fails may have been booked. `outcomeOf` says what an
 * answer means for what moves points.
 */
const CurrencyApi = defineClient(
  {
    baseUrl: 'CURRENCY_API_BASE_URL',
    retry: false,
    headers(state): Record<string, string> {
      const userJwt = memberToken.getToken(state);
      return userJwt ? { Authorization: `Bearer ${userJwt}` } : {};
    },
    token: { ...memberToken, isRejected: isMemberTokenRejected },
  },
  {
    getMyMembershipPoint: () =>
      get('points/balances', { params: { currencyTypeId }, parse: parseBalance }),
    getTransactionList: (params: { page: number; limit: number }) =>
      get('points/transactions', { params, parse: parseTransactionPage }),
    updateUserTimeBasedQrCode: () =>
      post('currency/accounts/token', {
        json: {
          appv: device.getAppVersionNumber(),
          platform: device.getPlatformName(),
          deviceOSVersion: device.getOSVersion(),
          deviceModel: device.getDeviceModel(),
          deviceId: device.getDeviceId(),
        },
      }),
    /** The token is what the other member's code holds. */
    currencyCollect: (transfer: { fromAccountToken: string; amount: number }) =>
      post('currency/collect', { json: { ...transfer, currencyTypeId } }),
    currencyPay: (transfer: { toAccountToken: string; amount: number }) =>
      post('currency/pay', { json: { ...transfer, currencyTypeId } }),
    currencyRewardsRedeem: (json: { code: string }) => post('points/rewards/redeem', { json }),
  },
);

export const currencyApi = CurrencyApi.create();
