/** The server API of faye. The package only has types for the client. */
declare module 'faye' {
  type Subscribing = {
    channel: string;
    subscription?: string;
    ext?: { signature?: string };
    /**
     * If an extension sets this on a subscribe message, faye refuses the subscription and reports
     * the text to the client.
     */
    error?: string;
  };

  class NodeAdapter {
    /**
     * `timeout` is in seconds, unlike the milliseconds of Node's timers.
     */
    constructor(options: { mount: string; timeout: number });
    attach(server: import('node:http').Server): void;
    close(): void;
    getClient(): {
      publish(channel: string, message: object): void;
      connect(whenConnected: () => void): void;
      disconnect(): void;
    };
    addExtension(extension: {
      /**
       * Has to call `pass`, even after setting an error, or faye doesn't go on with the message.
       */
      incoming(message: Subscribing, pass: (message: Subscribing) => void): void;
    }): void;
    on(event: 'subscribe' | 'unsubscribe', run: (client: string, channel: string) => void): void;
  }

  const faye: { NodeAdapter: typeof NodeAdapter };
  export default faye;
}
