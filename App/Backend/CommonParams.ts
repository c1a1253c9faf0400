import { getAppVersionNumber } from '@/Platform/device';
import { os } from '@/Platform/os';
import type { Fields } from './http';

/** Who is asking: laid under the parameters of a request, which win over fields of the same name. */
const common =
  (fields: Fields) =>
  (params: Fields = {}): Fields => ({ ...fields, ...params });

const version = getAppVersionNumber();

export const mergeCommonParams = common({ platform: 'app', appv: version, os });
export const mergeCommonParamsForNewApi = common({ platform: os, appv: version });
export const mergeCommonParamsForRemoteConfigApi = common({ platform: os, version });

export const getDevicePlatform = () => (os === 'ios' ? 'IOS' : 'ANDROID');
