import type { Server } from 'node:http';
import type { Socket } from 'node:net';
import faye from 'faye';
import type { FeedId, PublishActivity } from './activityFeeds.ts';
import { isFeedToken } from './services/stream.ts';

/** Called when a client subscribes or unsubscribes. `feed` looks like "promptfeed/75001". */
type OnSubscriptionChange = (method: 'LISTEN' | 'LEAVE', feed: string) => void;

const getRealtimeChannelName = ({ feed, accountId }: FeedId) => `/site-1-feed-${feed}${accountId}`;
const parseFeedId = (realtimeChannel: string): FeedId | undefined => {
  const [, feed, accountId] = /^\/site-1-feed-([a-zA-Z]+)(\d+)$/.exec(realtimeChannel) ?? [];
  return feed && accountId ? { feed, accountId } : undefined;
};

/** Sends new activities to subscribed apps in real time. */
export function createRealtimeFeeds() {
  const adapter = new faye.NodeAdapter({ mount: '/api/STREAM/faye', timeout: 45 });
  const sockets = new Set<Socket>();
  adapter.addExtension({
    incoming(message, pass) {
      const feed = parseFeedId(message.subscription ?? '');
      if (
        message.channel === '/meta/subscribe' &&
        !(feed && isFeedToken(feed, message.ext?.signature))
      )
        message.error = '403::The signature is not for this feed';
      pass(message);
    },
  });
  const publish: PublishActivity = (to, activity) =>
    adapter.getClient().publish(getRealtimeChannelName(to), { new: [activity], deleted: [] });

  return {
    publish,
    onSubscriptionChange(callback: OnSubscriptionChange) {
      for (const [event, method] of [
        ['subscribe', 'LISTEN'],
        ['unsubscribe', 'LEAVE'],
      ] as const) {
        adapter.on(event, (_, channel) => {
          const feed = parseFeedId(channel);
          if (feed) callback(method, `${feed.feed}/${feed.accountId}`);
        });
      }
    },
    /** Handles the requests of feed clients. The server still handles all other requests. */
    attach(server: Server) {
      adapter.attach(server);
      server.on('upgrade', (_, socket: Socket) => sockets.add(socket));
    },
    close() {
      // The process only exits after this client has disconnected. To disconnect, the client must be connected.
      const client = adapter.getClient();
      client.connect(() => client.disconnect());
      adapter.close();
      for (const socket of sockets) socket.destroy();
    },
  };
}
