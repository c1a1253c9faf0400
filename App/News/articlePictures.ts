import { getPictureUrl } from '@/Components/Pictures/MediaHelpers';
import type { Article } from './Article';

/*
 * Which pictures stand for an article, by how it is drawn: the same in cards and in plain items.
 */

export const bigPictureOf = ({ mainImage }: Article) => getPictureUrl(mainImage, 'large');

export const smallPictureOf = ({ originalImage, mainImage }: Article) =>
  getPictureUrl(originalImage ?? mainImage, 'small');

export const threePicturesOf = ({ thumbnails }: Article) =>
  thumbnails.flatMap((media) => getPictureUrl(media, 'small') ?? []);
