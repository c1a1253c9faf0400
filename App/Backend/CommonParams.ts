import { getAppVersionNumber } from '@/Platform/device';
import { os } from '@/Platform/os';
import type { Fields } from './http';

/** Returns a function that adds these fields to a request's parameters. The request's own values take precedence. */
const createParamsMerger =
  (fields: Fields) =>
  (params: Fields = {}): Fields => ({ ...fields, ...params });

const version = getAppVersionNumber();

export const mergeCommonParams = createParamsMerger({ platform: 'app', appv: version, os });
export const mergeCommonParamsForNewApi = createParamsMerger({ platform: os, appv: version });
export const mergeCommonParamsForRemoteConfigApi = createParamsMerger({ platform: os, version });

export const getDevicePlatform = () => (os === 'ios' ? 'IOS' : 'ANDROID');
