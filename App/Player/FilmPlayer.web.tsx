import { later } from '@/Components/later';
import type * as phone from './FilmPlayer';

export const { Later: FilmPlayer, load: loadFilmPlayer } = later(
  async () => (await import('./SelfHostedVideoPlayer')).SelfHostedVideoPlayer,
);

({ FilmPlayer, loadFilmPlayer }) satisfies typeof phone;
