import { type ComponentType, useCallback, useEffect, useState } from 'react';
import { useAutoRetry } from '@/Platform/Network/autoRetry';
import { ListLoadingFooter } from './Loading/ListLoadingFooter';
import { RetryButton } from './RetryButton';

type Wait = { hasFailed: boolean; onRetry: () => void };

/**
 * What a start in the browser doesn't need, for `.web` twins. Its code comes when it is first drawn, or
 * ahead by `load()`; phones have it with the app:
 *
 *   export const { Later: FilmPlayer } = later(async () => (await import('./FilmPlayer')).FilmPlayer);
 */
export function lazyComponent<Props extends object>(
  fetchCode: () => Promise<ComponentType<Props>>,
  Waiting: ComponentType<Wait> = StandIn,
) {
  let loaded: ComponentType<Props> | undefined;
  const load = async () => {
    loaded ??= await fetchCode();
  };

  function Component(props: Props) {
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
    useAutoRetry(hasFailed ? 'failed' : 'loading', ask);
    return Loaded ? <Loaded {...props} /> : <Waiting hasFailed={hasFailed} onRetry={ask} />;
  }

  return { Component, load };
}

const StandIn = ({ hasFailed, onRetry }: Wait) =>
  hasFailed ? <RetryButton reason="networkIssue" onPress={onRetry} /> : <ListLoadingFooter />;
