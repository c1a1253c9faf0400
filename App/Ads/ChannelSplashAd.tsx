import { useEffect, useState } from 'react';
import { splashAdConfigSelector } from '@/Backend/AppConfigSelectors';
import { useSelector } from '@/Store/hooks';
import { FullScreenAd } from './FullScreenAd';

type Channel = { channelId: string; channelName: string };

/** The delay before the ad loads, so that users who only swipe past a channel see no ad. */
const DELAY_MS = 2000;
const TIMEOUT_MS = 5000;

/** Shows a full-screen ad whenever the user switches to another channel. */
export function ChannelSplashAd({ channel }: { channel: Channel | null }) {
  const { enableInSwitchChannel } = useSelector(splashAdConfigSelector);
  return (
    enableInSwitchChannel && channel && <SplashAdAfterDelay key={channel.channelId} {...channel} />
  );
}

function SplashAdAfterDelay(channel: Channel) {
  const adTag = useSelector(({ app }) => app.adConfig.SPLASH?.adTag);
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOpen(true), DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    isOpen &&
    !!adTag && (
      <FullScreenAd
        {...channel}
        adTag={adTag}
        timeout={TIMEOUT_MS}
        onEnd={() => setIsOpen(false)}
      />
    )
  );
}
