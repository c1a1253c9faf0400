/*
 * Builds the tracking payloads for viewing the sign-in screen and for a successful sign-in. Both
 * pass through `omitMissingFields`.
 */
import { getAppVersionNumber, getDeviceId } from '@/Platform/device';
import { os } from '@/Platform/os';

/** The service and the campaign from which the user opened the sign-in screen. */
type LoginView = { service?: string | null; campaign?: string | null };
type LoginSuccess = LoginView & {
  accountId?: string | null;
  type?: 'new_member' | 'old_member';
  source?: string | null;
  login_medium?: string | null;
};

export const getLoginViewPayload = ({ service, campaign }: LoginView = {}) =>
  omitMissingFields({ platform: getPlatformForDataTracking(), service, campaign });

/**
 * The order of the keys here is the order in the payload, because filtering the entries keeps it.
 */
export const getLoginSuccessPayload = ({ source, ...login }: LoginSuccess = {}) =>
  omitMissingFields({
    accountId: login.accountId,
    type: login.type,
    funnel: source,
    login_medium: login.login_medium,
    platform: getPlatformForDataTracking(),
    service: login.service,
    campaign: login.campaign,
  });

/**
 * Gives a text such as `ios/<device ID>/123`.
 */
const getPlatformForDataTracking = () => [os, getDeviceId(), getAppVersionNumber()].join('/');

/**
 * The loose comparison removes null and undefined, but keeps values such as 0 and false.
 */
const omitMissingFields = (fields: object) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value != null));
