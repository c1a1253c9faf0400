/*
 * Shows a web page for one event, with its address taken from the app configuration.
 */
import { useScreen } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { BridgeWebViewScreen } from '../Wallet/BridgeWebViewScreen';

/** The member's tickets for one event. */
export function MyTicketsScreen() {
  const sessionId = useScreen<'MyTicketsScreen'>().params?.sessionId;
  const url = useSelector(({ app }) => app.appConfig.ticketing?.myTicketsScreen?.url);
  // Without a session ID, the configured URL is withheld.
  return <BridgeWebViewScreen url={sessionId && url} query={{ event_session_id: sessionId }} />;
}
