import { type ComponentType, useCallback, useEffect, useState } from 'react';
import { useAutoRetry } from '@/Platform/Network/autoRetry';
import { ListLoadingFooter } from './Loading/ListLoadingFooter';
import { RetryButton } from './RetryButton';

type PlaceholderProps = { hasFailed: boolean; onRetry: () => void };

/**
 * Keeps a component's code out of the browser's initial bundle. Only for `.web` files.
 * The code loads when the component first renders, or when you call `load`:
 *
 *   export const { Component: VideoPlayer, load } = lazyComponent(
 *     async () => (await import('./SelfHostedVideoPlayer')).SelfHostedVideoPlayer,
 *   );
 */
export function lazyComponent<Props extends object>(
  importComponent: () => Promise<ComponentType<Props>>,
  Placeholder: ComponentType<PlaceholderProps> = DefaultPlaceholder,
) {
  let loaded: ComponentType<Props> | undefined;
  const load = async () => {
    loaded ??= await importComponent();
  };

  function Component(props: Props) {
    const [Loaded, setLoaded] = useState(() => loaded);
    const [hasFailed, setHasFailed] = useState(false);
    const retry = useCallback(() => {
      setHasFailed(false);
      load().then(
        () => setLoaded(() => loaded),
        () => setHasFailed(true),
      );
    }, []);
    useEffect(() => {
      if (!Loaded) retry();
    }, [Loaded, retry]);
    useAutoRetry(hasFailed ? 'failed' : 'loading', retry);
    return Loaded ? <Loaded {...props} /> : <Placeholder hasFailed={hasFailed} onRetry={retry} />;
  }

  return { Component, load };
}

const DefaultPlaceholder = ({ hasFailed, onRetry }: PlaceholderProps) =>
  hasFailed ? <RetryButton reason="networkIssue" onPress={onRetry} /> : <ListLoadingFooter />;
