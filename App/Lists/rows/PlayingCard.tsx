import { VideoBigImageCard } from '../cards/VideoBigImageCard';
import { useSight, type Visibility } from '../visibility';

type Props = Omit<Parameters<typeof VideoBigImageCard>[0], 'isVideoCanPlay'> & {
  visibility: Visibility;
};

/** A video plays as long as its row is in sight. */
export function PlayingCard({ visibility, ...card }: Props) {
  const isInSight = useSight(visibility, card.listIndex) !== undefined;
  return <VideoBigImageCard {...card} isVideoCanPlay={isInSight} />;
}
