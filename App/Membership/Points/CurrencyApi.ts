import { defineClient, get, post } from '@/Backend/client';
import { memberToken } from '@/Backend/memberToken';
import * as device from '@/Platform/device';
import { isMemberTokenRejected, parseBalance, parseTransactionPage } from './CurrencyParsers';

/** The ID of membership points, which are the only currency. */
const currencyTypeId = 1;

/** The API for membership points. Check the responses to transfers with `getTransferOutcome()`. */
const CurrencyApi = defineClient(
  {
    baseUrl: 'CURRENCY_API_BASE_URL',
    // The server may have transferred the points although the request failed.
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
    /** `fromAccountToken` is the text of the other member's QR code. */
    currencyCollect: (transfer: { fromAccountToken: string; amount: number }) =>
      post('currency/collect', { json: { ...transfer, currencyTypeId } }),
    currencyPay: (transfer: { toAccountToken: string; amount: number }) =>
      post('currency/pay', { json: { ...transfer, currencyTypeId } }),
    currencyRewardsRedeem: (json: { code: string }) => post('points/rewards/redeem', { json }),
  },
);

export const currencyApi = CurrencyApi.create();
