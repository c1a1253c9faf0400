import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { getSizedImageUrl, type Media } from '@/Components/Images/MediaHelpers';
import { logError } from '@/Platform/log';
import { useAutoRetry } from '@/Platform/Network/autoRetry';

/** `isLost` when it cannot be loaded. */
type MeasuredPicture = Media & { isLost?: boolean };

const hasSize = ({ width, height }: Media) => !!width && !!height;

/** The pictures with their sizes. Those that nobody has told are looked up, and come all at once. */
export function usePictureSizes(pictures: readonly Media[]): readonly MeasuredPicture[] {
  const [measured, setMeasured] = useState<readonly MeasuredPicture[]>(pictures);
  useEffect(() => {
    if (!pictures.every(hasSize)) void Promise.all(pictures.map(measure)).then(setMeasured);
  }, [pictures]);
  useAutoRetry(
    measured.some(({ isLost }) => isLost) ? 'failed' : 'loaded',
    () => void Promise.all(measured.map(measure)).then(setMeasured),
  );
  return measured;
}

async function measure(picture: Media): Promise<MeasuredPicture> {
  if (hasSize(picture)) return picture;
  try {
    return { ...picture, ...(await sizeAt(getSizedImageUrl(picture, 'large'))), isLost: false };
  } catch (error) {
    logError("Couldn't get the image size", error);
    return { ...picture, isLost: true };
  }
}

const sizeAt = (uri: string | undefined) =>
  new Promise<{ width: number; height: number }>((resolve, reject) => {
    if (!uri) throw new Error('no address');
    Image.getSize(uri, (width, height) => resolve({ width, height }), reject);
  });
