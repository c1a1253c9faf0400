/*
 * Turns a feedback submission into a support request and posts it as JSON. `pushToZendesk` first
 * completes the nickname, then builds the requester, the comment and the custom fields from that
 * same completed request. The custom fields mix values from the submission with values from the
 * device, each computed by its function in `ZENDESK_MAPPER` when the request is sent.
 */
import { buildConfig } from '@/Backend/buildConfig';
import { defineClient, post } from '@/Backend/client';
import { t } from '@/I18n/translator';
import { getAppVersionNumber, getDeviceId, getDeviceModel } from '@/Platform/device';
import { os, osVersion } from '@/Platform/os';
import type { Submission } from './ZendeskRedux';

const DEFAULT_ZENDESK_NICKNAME = 'Anonymous from Zendesk';
const DEFAULT_ZENDESK_SUBJECT = 'Comments from Zendesk';

const subjects = {
  Me: 'zendeskSubject.me',
  Article: 'zendeskSubject.article',
  Rating: 'zendeskSubject.rating',
  Wallet: 'zendeskSubject.wallet',
} as const;

/**
 * Leaves out what only the app needs: the draft key, the route key and the callback. The saga
 * removes these three and adds `accountId`.
 */
type FeedbackRequest = Omit<Submission, 'author' | 'screenKey' | 'onCloseSuccessSubmission'> & {
  accountId: string | null;
};

/** The custom fields of a support request: Zendesk's ID of each field, and a function that returns its value. */
const ZENDESK_MAPPER: readonly [
  id: number,
  getValue: (request: FeedbackRequest) => string | number,
][] = [
  [360007677914, ({ zendeskRequestType }) => t(`zendeskRequestType.${zendeskRequestType}`)],
  [360010094214, () => String(getAppVersionNumber())],
  [360010007353, () => os],
  [360010007393, getDeviceModel],
  [360010094194, getDeviceId],
  // The OS version is a number on Android (34) and a text on iOS ("17.2").
  [360010007373, () => (os === 'android' ? Number(osVersion) : osVersion)],
  [360012646293, ({ accountId }) => accountId ?? ''],
  [360010007413, ({ name }) => name],
  [360010007433, ({ contact }) => contact],
  [360010187953, ({ articleId }) => articleId ?? ''],
];

export const ZendeskApi = defineClient(
  {
    baseUrl: 'ZENDESK_API',
    headers: () => ({ Authorization: `basic ${buildConfig.ZENDESK_AUTHORIZATION_TOKEN}` }),
  },
  {
    pushToZendesk(feedback: FeedbackRequest) {
      // Uses `||` because an untouched name is an empty string, which `??` would let through. The
      // custom field for the name gets the default as well.
      const request = { ...feedback, name: feedback.name || DEFAULT_ZENDESK_NICKNAME };
      const { entrance, name, message } = request;
      // The subject depends on `entrance`: 'Me' gives the default subject followed by the
      // translation of `zendeskSubject.me`. If `entrance` is undefined, so is the subject, and
      // JSON omits it.
      return post('requests.json', {
        json: {
          request: {
            requester: { name },
            subject: entrance && DEFAULT_ZENDESK_SUBJECT + t(subjects[entrance]),
            description: { body: '' },
            comment: { body: message },
            custom_fields: ZENDESK_MAPPER.map(([id, getValue]) => ({
              id,
              value: getValue(request),
            })),
          },
        },
      });
    },
  },
);
