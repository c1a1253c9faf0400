/*
 * Draws a remote image whole, without cropping, in a square box.
 */
import { RemoteImage } from '@/Components/Images/RemoteImage';

export const ReactionImage = ({ uri, size }: { uri: string; size: number }) => (
  <RemoteImage source={{ uri }} resizeMode="contain" style={{ width: size, height: size }} />
);
