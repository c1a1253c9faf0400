import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import type { Article } from './Article';

/* The images of an article for each display mode, used by cards and plain items. */

export const getLargeImageUrl = ({ mainImage }: Article) => getSizedImageUrl(mainImage, 'large');

export const getSmallImageUrl = ({ originalImage, mainImage }: Article) =>
  getSizedImageUrl(originalImage ?? mainImage, 'small');

export const getThreeImageUrls = ({ thumbnails }: Article) =>
  thumbnails.flatMap((media) => getSizedImageUrl(media, 'small') ?? []);
