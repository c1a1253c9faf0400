import { useRoute } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { TryAgain } from '@/Components/TryAgain';
import { logError } from '@/Platform/log';
import { useSelector } from '@/Store/hooks';
import type * as phone from './laterScreens';

let loaded: typeof import('./screens') | undefined;

async function load() {
  loaded ??= await import('./screens');
  return loaded;
}

/** Once the reader has something to read: he may lose the network before he opens the next screen. */
export async function loadScreens() {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  await load().catch((error) => logError('loading the screens', error));
}

export const screenOf = () => () => LaterScreen;

/** Draws the route that it stands on as soon as its code is there. */
function LaterScreen() {
  const { name } = useRoute();
  const [screens, setScreens] = useState(loaded);
  const [hasFailed, setHasFailed] = useState(false);
  const isConnected = useSelector((state) => state.networkState.isConnected);
  const ask = useCallback(() => {
    setHasFailed(false);
    load().then(setScreens, () => setHasFailed(true));
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: who gets his network back needn't ask again.
  useEffect(() => {
    if (!screens) ask();
  }, [screens, ask, isConnected]);

  const Screen = screens?.componentOf(name);
  if (Screen) return <Screen />;
  return hasFailed ? <TryAgain reason="networkIssue" onPress={ask} /> : <ListLoadingFooter />;
}

({ loadScreens, screenOf }) satisfies typeof phone;
