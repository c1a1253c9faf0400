import { type ComponentType, useCallback, useEffect, useState } from 'react';
import { useComeback } from '@/Platform/comeback';
import { ListLoadingFooter } from './Loading/ListLoadingFooter';
import { TryAgain } from './TryAgain';

type Wait = { hasFailed: boolean; askAgain: () => void };

/**
 * What a start in the browser doesn't need, for `.web` twins. Its code comes when it is first drawn, or
 * ahead by `load()`; phones have it with the app:
 *
 *   export const { Later: FilmPlayer } = later(async () => (await import('./FilmPlayer')).FilmPlayer);
 */
export function later<Props extends object>(
  fetchCode: () => Promise<ComponentType<Props>>,
  Waiting: ComponentType<Wait> = StandIn,
) {
  let loaded: ComponentType<Props> | undefined;
  const load = async () => {
    loaded ??= await fetchCode();
  };

  function Later(props: Props) {
    const [Loaded, setLoaded] = useState(() => loaded);
    const [hasFailed, setHasFailed] = useState(false);
    const ask = useCallback(() => {
      setHasFailed(false);
      load().then(
        () => setLoaded(() => loaded),
        () => setHasFailed(true),
      );
    }, []);
    useEffect(() => {
      if (!Loaded) ask();
    }, [Loaded, ask]);
    useComeback(hasFailed ? 'failed' : 'coming', ask);
    return Loaded ? <Loaded {...props} /> : <Waiting hasFailed={hasFailed} askAgain={ask} />;
  }

  return { Later, load };
}

const StandIn = ({ hasFailed, askAgain }: Wait) =>
  hasFailed ? <TryAgain reason="networkIssue" onPress={askAgain} /> : <ListLoadingFooter />;
