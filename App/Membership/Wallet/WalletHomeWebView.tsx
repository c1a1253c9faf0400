import { useSelector } from '@/Store/hooks';
import { AccountPage } from './BridgedPage';

export function WalletHomeWebView() {
  const url = useSelector(({ app }) => app.appConfig.wallet?.home?.v2?.url);
  return <AccountPage url={url} />;
}
