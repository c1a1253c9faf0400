/*
 * Shows the camera's picture in a video element and reads codes from it. Mounting starts
 * readCodes, and the signal aborted at unmounting ends it. A code that stays in view can be
 * reported again with each frame.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import type * as phone from './camera';
import { logError } from './log';

export const Camera: typeof phone.Camera = ({ onRead, style }) => {
  const video = useRef<HTMLVideoElement>(null);
  const tell = useEffectEvent(onRead);
  useEffect(() => {
    const leaving = new AbortController();
    if (video.current) {
      readCodes(video.current, (text) => tell(text), leaving.signal).catch((error) =>
        logError('opening the camera', error),
      );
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
  const { QRCamera, QRCanvas, frameLoop } = await import('qr/dom.js');
  const stream = await navigator.mediaDevices.getUserMedia({ video: WANTED });
  const camera = new QRCamera(video, stream);
  // The reader may have left while the browser asked for permission. A listener added after the
  // abort would never be called, so the camera has to stop here.
  if (signal.aborted) return camera.stop();
  // The frame that the reader holds the code into is not in the middle of the picture.
  const canvas = new QRCanvas({}, { cropToSquare: false });
  const stop = frameLoop(async () => {
    const text = await camera.readFrame(canvas, true);
    // A frame may still be being read when the reader leaves; its text is dropped.
    if (typeof text === 'string' && !signal.aborted) onRead(text);
  }, video);
  signal.addEventListener('abort', () => {
    stop();
    camera.stop();
  });
}

/**
 * These are wishes: a computer without a rear camera still opens the one it has.
 */
const WANTED = { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } };

const styles = { picture: { width: '100%', height: '100%', objectFit: 'cover' } } as const;

({ Camera }) satisfies typeof phone;
