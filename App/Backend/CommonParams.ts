import { getAppVersionNumber } from '@/Platform/device';
import { os } from '@/Platform/os';
import type { Fields } from './http';

/** Adds parameters that identify the app. Parameters of the request win. */
const withCommonParams =
  (fields: Fields) =>
  (params: Fields = {}): Fields => ({ ...fields, ...params });

const version = getAppVersionNumber();

export const mergeCommonParams = withCommonParams({ platform: 'app', appv: version, os });
export const mergeCommonParamsForNewApi = withCommonParams({ platform: os, appv: version });
export const mergeCommonParamsForRemoteConfigApi = withCommonParams({ platform: os, version });

export const getDevicePlatform = () => (os === 'ios' ? 'IOS' : 'ANDROID');
