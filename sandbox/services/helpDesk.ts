/*
 * Answers help requests with IDs that count up from 1 for each service instance. A missing or
 * empty comment gets a 422 and uses up no ID.
 */
import { post, respond, respondWithError, type Service } from '../service.ts';

type HelpRequest = { request?: { comment?: { body?: string } } };

/** Accepts feedback. Rejects requests without a message. */
export const helpDesk: Service = () => {
  let last = 0;
  return [
    post('requests.json', ({ body }) => {
      if (!(body as HelpRequest | null)?.request?.comment?.body)
        return respondWithError(422, 'no comment');
      last += 1;
      return respond(201, { request: { id: last, status: 'new' } });
    }),
  ];
};
