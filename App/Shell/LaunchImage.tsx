import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { getSignOnId } from '@/Account/SignOn/AuthSelectors';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { testProps } from '@/Components/testProps';
import { getLaunchImageUrl } from '@/Platform/Display/launchImage';
import { logError } from '@/Platform/log';
import { os } from '@/Platform/os';
import { useStore } from '@/Store/hooks';

/** Long enough to be taken in; the news is there before. */
const DURATION = 1500;

/** Greets the reader with the publisher's picture, on the days for which there is one. */
export function LaunchImage() {
  const { getState } = useStore();
  const [url, setUrl] = useState<string | null>(null);
  const isLoaded = useRef(false);
  useEffect(() => {
    getLaunchImageUrl().then(setUrl, (error) => logError('reading the launch image', error));
  }, []);
  useEffect(() => {
    if (!url) return;
    const timer = setTimeout(() => {
      setUrl(null);
      if (os !== 'ios' || !isLoaded.current) return;
      const { app, auth } = getState();
      const payload = { account_id: getSignOnId(auth), bucket_id: app.bucketId, link: url };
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
