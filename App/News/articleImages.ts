import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import type { Article } from './Article';

/*
 * Which pictures stand for an article, by how it is drawn: the same in cards and in plain items.
 */

export const getLargeImageUrl = ({ mainImage }: Article) => getSizedImageUrl(mainImage, 'large');

export const getSmallImageUrl = ({ originalImage, mainImage }: Article) =>
  getSizedImageUrl(originalImage ?? mainImage, 'small');

export const getThreeImageUrls = ({ thumbnails }: Article) =>
  thumbnails.flatMap((media) => getSizedImageUrl(media, 'small') ?? []);
