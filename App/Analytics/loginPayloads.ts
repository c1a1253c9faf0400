import { getAppVersionNumber, getDeviceId } from '@/Platform/device';
import { os } from '@/Platform/os';

/** Where the user came from. */
type LoginView = { service?: string | null; campaign?: string | null };
type LoginSuccess = LoginView & {
  accountId?: string | null;
  type?: 'new_member' | 'old_member';
  source?: string | null;
  login_medium?: string | null;
};

export const getLoginViewPayload = ({ service, campaign }: LoginView = {}) =>
  withoutMissing({ platform: getPlatformForDataTracking(), service, campaign });

export const getLoginSuccessPayload = ({ source, ...login }: LoginSuccess = {}) =>
  withoutMissing({
    accountId: login.accountId,
    type: login.type,
    funnel: source,
    login_medium: login.login_medium,
    platform: getPlatformForDataTracking(),
    service: login.service,
    campaign: login.campaign,
  });

const getPlatformForDataTracking = () => [os, getDeviceId(), getAppVersionNumber()].join('/');

const withoutMissing = (fields: object) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value != null));
