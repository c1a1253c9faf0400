import { VideoBigImageCard } from '../cards/VideoBigImageCard';
import { useRowVisibility, type VisibilityTracker } from '../visibility';

type Props = Omit<Parameters<typeof VideoBigImageCard>[0], 'canPlay'> & {
  visibility: VisibilityTracker;
};

/** A video plays as long as its row is in sight. */
export function PlayingCard({ visibility, ...card }: Props) {
  const isInSight = useRowVisibility(visibility, card.listIndex) !== undefined;
  return <VideoBigImageCard {...card} canPlay={isInSight} />;
}
