import { useSelector } from '@/Store/hooks';
import { MemberWebViewScreen } from './BridgeWebViewScreen';

export function WalletHomeWebView() {
  const url = useSelector(({ app }) => app.appConfig.wallet?.home?.v2?.url);
  return <MemberWebViewScreen url={url} />;
}
