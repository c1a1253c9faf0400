/*
 * Asks once, on mount, for the URL of an image, covers the screen with it and removes it after
 * `DURATION`. The URL state drives both steps: while it is null, nothing renders and no timer
 * runs, and the timer's callback sets it back to null. On iOS, that callback also reports a view
 * if the image had loaded by then.
 */
import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { getSsoAccountId } from '@/Account/Sso/AuthSelectors';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { testProps } from '@/Components/testProps';
import { getLaunchImageUrl } from '@/Platform/Display/launchImage';
import { logError } from '@/Platform/log';
import { os } from '@/Platform/os';
import { useStore } from '@/Store/hooks';

/** In milliseconds. */
const DURATION = 1500;

/** Shows the publisher's launch image during startup, in the period set in the app config. */
export function LaunchImage() {
  const { getState } = useStore();
  const [url, setUrl] = useState<string | null>(null);
  // A ref, because the timer's callback reads the value later and a change needs no render.
  const isLoaded = useRef(false);
  useEffect(() => {
    getLaunchImageUrl().then(setUrl, (error) => logError('reading the launch image', error));
  }, []);
  useEffect(() => {
    if (!url) return;
    // The time counts from when the URL is known, not from when the image has loaded, so a slow
    // download shortens the display.
    const timer = setTimeout(() => {
      setUrl(null);
      if (os !== 'ios' || !isLoaded.current) return;
      const { app, auth } = getState();
      // `url` still holds the address here, as the closure keeps the value from its render.
      const payload = { account_id: getSsoAccountId(auth), bucket_id: app.bucketId, link: url };
      Tracker.trackEvent(EVT_CATEGORY.LAUNCH, EVT_ACTION.LAUNCH_VIEW, toGaPiwikData(payload));
    }, DURATION);
    return () => clearTimeout(timer);
  }, [url, getState]);
  if (!url) return null;
  return (
    <Image
      source={{ uri: url }}
      resizeMode="cover"
      style={StyleSheet.absoluteFill}
      {...testProps('launchImage')}
      onLoad={() => {
        isLoaded.current = true;
      }}
    />
  );
}
