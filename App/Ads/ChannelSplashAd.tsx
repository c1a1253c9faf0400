import { useEffect, useState } from 'react';
import { splashAdConfigSelector } from '@/Backend/AppConfigSelectors';
import { useSelector } from '@/Store/hooks';
import { FullScreenAd } from './FullScreenAd';

type Channel = { channelId: string; channelName: string };

/** The reader has settled in a channel; whoever only passes through sees no ad. */
const SETTLED_AFTER = 2000;
const TIME_LIMIT = 5000;

/** The ad over the whole app when the reader has moved to another channel: once for each move. */
export function ChannelSplashAd({ channel }: { channel: Channel | null }) {
  const { enableInSwitchChannel } = useSelector(splashAdConfigSelector);
  return enableInSwitchChannel && channel && <AdOfVisit key={channel.channelId} {...channel} />;
}

function AdOfVisit(channel: Channel) {
  const adTag = useSelector(({ app }) => app.adConfig.SPLASH?.adTag);
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOpen(true), SETTLED_AFTER);
    return () => clearTimeout(timer);
  }, []);
  return (
    isOpen &&
    !!adTag && (
      <FullScreenAd
        {...channel}
        adTag={adTag}
        timeLimit={TIME_LIMIT}
        onEnd={() => setIsOpen(false)}
      />
    )
  );
}
