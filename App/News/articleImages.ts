/*
 * Picks the image URLs of an article by display size, and uses the main image as the small one
 * when `originalImage` is null.
 */
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import type { Article } from './Article';

export const getLargeImageUrl = ({ mainImage }: Article) => getSizedImageUrl(mainImage, 'large');

export const getSmallImageUrl = ({ originalImage, mainImage }: Article) =>
  getSizedImageUrl(originalImage ?? mainImage, 'small');

/**
 * Media without a URL are dropped, so the result can be shorter than `thumbnails`.
 */
export const getThumbnailUrls = ({ thumbnails }: Article) =>
  thumbnails.flatMap((media) => getSizedImageUrl(media, 'small') ?? []);
