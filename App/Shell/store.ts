import { navigationMiddleware } from '@/Navigation/navigationMiddleware';
import { prepareDevice } from '@/Platform/device';
import { createAppStore } from '@/Store/createAppStore';
import { features } from './features';

export const store = createAppStore({
  slices: features.flatMap(({ slices = [] }) => slices),
  workers: features.flatMap(({ workers = [] }) => workers),
  middlewares: [navigationMiddleware],
  prepare: prepareDevice,
});
