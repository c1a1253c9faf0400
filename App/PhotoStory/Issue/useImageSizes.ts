import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { getSizedImageUrl, type Media } from '@/Components/Images/MediaHelpers';
import { logError } from '@/Platform/log';
import { useAutoRetry } from '@/Platform/Network/autoRetry';

/** An image with its size, or with `hasLoadError` if the image could not be loaded. */
type MeasuredImage = Media & { hasLoadError?: boolean };

const hasSize = ({ width, height }: Media) => !!width && !!height;

/** Returns the images with their sizes. Fetches the missing sizes and updates all images at once. */
export function useImageSizes(images: readonly Media[]): readonly MeasuredImage[] {
  const [measured, setMeasured] = useState<readonly MeasuredImage[]>(images);
  useEffect(() => {
    if (!images.every(hasSize)) void Promise.all(images.map(measureImage)).then(setMeasured);
  }, [images]);
  useAutoRetry(
    measured.some(({ hasLoadError }) => hasLoadError) ? 'failed' : 'loaded',
    () => void Promise.all(measured.map(measureImage)).then(setMeasured),
  );
  return measured;
}

async function measureImage(image: Media): Promise<MeasuredImage> {
  if (hasSize(image)) return image;
  try {
    return {
      ...image,
      ...(await fetchImageSize(getSizedImageUrl(image, 'large'))),
      hasLoadError: false,
    };
  } catch (error) {
    logError("Couldn't get the image size", error);
    return { ...image, hasLoadError: true };
  }
}

const fetchImageSize = (uri: string | undefined) =>
  new Promise<{ width: number; height: number }>((resolve, reject) => {
    if (!uri) throw new Error('no URL');
    Image.getSize(uri, (width, height) => resolve({ width, height }), reject);
  });
