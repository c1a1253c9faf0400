import { RemoteImage } from '@/Components/Images/RemoteImage';

/** The picture of a reaction, in a square of its own. */
export const ReactionImage = ({ uri, size }: { uri: string; size: number }) => (
  <RemoteImage source={{ uri }} resizeMode="contain" style={{ width: size, height: size }} />
);
