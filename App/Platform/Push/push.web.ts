/*
 * Implements the push functions on the values kept in `device`, without calling a push service.
 */
import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './push';

export const onPushOpened = device.openedPush.listen;

export const getPushId = async () => device.pushId.get();

export const onPushIdChange: typeof phone.onPushIdChange = (listener) => {
  const notify = (id: string | null) => {
    if (id) listener(id);
  };
  // The listener gets the current ID before this function returns, whereas on the phone it arrives
  // later.
  notify(device.pushId.get());
  return device.pushId.listen(notify);
};

export const getPushTags = async () => device.pushTags.get();
/**
 * Merges the tags: those with other names stay, and one with the same name is overwritten.
 */
export const sendPushTags = (tags: phone.PushTags) =>
  device.pushTags.set({ ...device.pushTags.get(), ...tags });
export const deletePushTag = (name: string) => {
  // Copies all tags but this one, leaving the previous object unchanged.
  const { [name]: _, ...rest } = device.pushTags.get();
  device.pushTags.set(rest);
};

export const setSubscription = device.pushSubscription.set;

({
  onPushOpened,
  getPushId,
  onPushIdChange,
  getPushTags,
  sendPushTags,
  deletePushTag,
  setSubscription,
}) satisfies typeof phone;
