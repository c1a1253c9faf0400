import { VideoBigImageCard } from '../cards/VideoBigImageCard';
import { useRowVisibility, type VisibilityTracker } from '../visibility';

type Props = Omit<Parameters<typeof VideoBigImageCard>[0], 'canPlay'> & {
  visibility: VisibilityTracker;
};

/** A video that plays only while its row is visible. */
export function VideoCard({ visibility, ...card }: Props) {
  const isVisible = useRowVisibility(visibility, card.listIndex) !== undefined;
  return <VideoBigImageCard {...card} canPlay={isVisible} />;
}
