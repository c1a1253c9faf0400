import { getAppVersionNumber } from '@/Platform/device';
import { os } from '@/Platform/os';
import type { Fields } from './http';

/** Who is asking: laid under the parameters of a request, which win over fields of the same name. */
const common = (fields: () => Fields) => {
  let computed: Fields | undefined;
  return (params: Fields = {}): Fields => {
    computed ??= fields();
    return { ...computed, ...params };
  };
};

export const mergeCommonParams = common(() => ({
  platform: 'app',
  appv: getAppVersionNumber(),
  os,
}));
export const mergeCommonParamsForNewApi = common(() => ({
  platform: os,
  appv: getAppVersionNumber(),
}));
export const mergeCommonParamsForRemoteConfigApi = common(() => ({
  platform: os,
  version: getAppVersionNumber(),
}));

export const getDevicePlatform = () => (os === 'ios' ? 'IOS' : 'ANDROID');
