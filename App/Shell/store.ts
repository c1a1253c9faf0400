/*
 * Builds the store as a side effect of the first import, merging the features' slices and sagas; a
 * feature may omit either list.
 */
import { navigationMiddleware } from '@/Navigation/navigationMiddleware';
import { loadDeviceId } from '@/Platform/device';
import { createAppStore } from '@/Store/createAppStore';
import { features } from './features';

export const store = createAppStore({
  slices: features.flatMap(({ slices = [] }) => slices),
  sagas: features.flatMap(({ sagas = [] }) => sagas),
  middlewares: [navigationMiddleware],
  prepare: loadDeviceId,
});
