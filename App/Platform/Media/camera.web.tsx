import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { logError } from '../log';
import type * as phone from './camera';

export const Camera: typeof phone.Camera = ({ onCodeScanned, style }) => {
  const video = useRef<HTMLVideoElement>(null);
  const tell = useEffectEvent(onCodeScanned);
  useEffect(() => {
    const leaving = new AbortController();
    if (video.current) {
      readCodes(video.current, (text) => tell(text), leaving.signal).catch((error) => {
        if (!leaving.signal.aborted) logError('opening the camera', error);
      });
    }
    return () => leaving.abort();
  }, []);
  return (
    <View style={style}>
      <video ref={video} muted playsInline style={styles.picture} />
    </View>
  );
};

async function readCodes(
  video: HTMLVideoElement,
  onRead: (text: string) => void,
  signal: AbortSignal,
) {
  const { QRCamera, QRCanvas } = await import('qr/dom.js');
  // The frame that codes are held into is not in the middle of the picture.
  const canvas = new QRCanvas({}, { cropToSquare: false });
  const stream = await navigator.mediaDevices.getUserMedia({ video: WANTED });
  const camera = new QRCamera(video, stream);
  try {
    // Asked before there is a picture, the reader takes a slow way from then on.
    await video.play();
    while (!signal.aborted) {
      const text = await camera.readFrame(canvas, true);
      if (typeof text === 'string' && !signal.aborted) onRead(text);
      await new Promise(requestAnimationFrame);
    }
  } finally {
    // The reader's own end also wipes all that it has seen: the page would stand still for seconds.
    for (const track of stream.getTracks()) track.stop();
  }
}

const WANTED = { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } };

const styles = { picture: { width: '100%', height: '100%', objectFit: 'cover' } } as const;

({ Camera }) satisfies typeof phone;
