import type { Server } from 'node:http';
import type { Socket } from 'node:net';
import faye from 'faye';
import type { Address, Tell } from './activityFeeds.ts';
import { isAllowed } from './services/stream.ts';

/** Who comes and who leaves, by the address of the feed: "promptfeed/75001". */
type Note = (method: 'LISTEN' | 'LEAVE', feed: string) => void;

const channelOf = ({ feed, accountId }: Address) => `/site-1-feed-${feed}${accountId}`;
const feedOf = (channel: string): Address | undefined => {
  const [, feed, accountId] = /^\/site-1-feed-([a-zA-Z]+)(\d+)$/.exec(channel) ?? [];
  return feed && accountId ? { feed, accountId } : undefined;
};

/** Apps hear here of new activities in their members' feeds. */
export function openListening() {
  const listening = new faye.NodeAdapter({ mount: '/api/STREAM/faye', timeout: 45 });
  const sockets = new Set<Socket>();
  listening.addExtension({
    incoming(message, pass) {
      const feed = feedOf(message.subscription ?? '');
      if (
        message.channel === '/meta/subscribe' &&
        !(feed && isAllowed(feed, message.ext?.signature))
      )
        message.error = '403::The signature is not for this feed';
      pass(message);
    },
  });
  const tell: Tell = (to, activity) =>
    listening.getClient().publish(channelOf(to), { new: [activity], deleted: [] });

  return {
    tell,
    note(note: Note) {
      for (const [event, method] of [
        ['subscribe', 'LISTEN'],
        ['unsubscribe', 'LEAVE'],
      ] as const) {
        listening.on(event, (_, channel) => {
          const feed = feedOf(channel);
          if (feed) note(method, `${feed.feed}/${feed.accountId}`);
        });
      }
    },
    /** Takes its own requests from the server, and leaves it the others. */
    attach(server: Server) {
      listening.attach(server);
      server.on('upgrade', (_, socket: Socket) => sockets.add(socket));
    },
    close() {
      // What publishes here listens too, and keeps the process going; it can only leave once it has come.
      const client = listening.getClient();
      client.connect(() => client.disconnect());
      listening.close();
      for (const socket of sockets) socket.destroy();
    },
  };
}
