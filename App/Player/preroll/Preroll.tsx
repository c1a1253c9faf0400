import { useEffect, useEffectEvent } from 'react';
import type { CustomParams } from '../customParams';

type Props = {
  /** Where the ad is asked for. */
  vastUrl: string;
  /** What is known of the film behind it. */
  params: CustomParams;
  /** The reader's choice for the film holds for the ad too; the button for it lies above both. */
  isMuted: boolean;
  /** Another screen lies over it. */
  isHeld: boolean;
  /** The ad's first picture is there. */
  onStart: (ad: { adType: string; adID: string }) => void;
  /** There is no ad, it is over, or it was skipped. The film, which has loaded behind it, starts. */
  onDone: () => void;
};

/** The publisher's ad before a film, over the place where that will play. */
export function Preroll({ onDone }: Props) {
  const start = useEffectEvent(onDone);
  useEffect(() => start(), []);
  return null;
}
