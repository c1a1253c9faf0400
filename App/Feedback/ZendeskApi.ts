import { buildConfig } from '@/Backend/buildConfig';
import { defineClient, post } from '@/Backend/client';
import { isOutcomeKnown } from '@/Backend/http';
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

type HelpRequest = Omit<Submission, 'writer' | 'formKey' | 'onCloseSuccessSubmission'> & {
  accountId: string | null;
};

/** What a request tells beside its message, with the help desk's own number for each. */
const ZENDESK_MAPPER: readonly [id: number, value: (request: HelpRequest) => string | number][] = [
  [360007677914, ({ zendeskRequestType }) => t(`zendeskRequestType.${zendeskRequestType}`)],
  [360010094214, () => String(getAppVersionNumber())],
  [360010007353, () => os],
  [360010007393, getDeviceModel],
  [360010094194, getDeviceId],
  // Android counts its versions.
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
    // What the help desk may have filed would be there twice.
    retry: isOutcomeKnown,
  },
  {
    pushToZendesk(written: HelpRequest) {
      const request = { ...written, name: written.name || DEFAULT_ZENDESK_NICKNAME };
      const { entrance, name, message } = request;
      return post('requests.json', {
        json: {
          request: {
            requester: { name },
            subject: entrance && DEFAULT_ZENDESK_SUBJECT + t(subjects[entrance]),
            description: { body: '' },
            comment: { body: message },
            custom_fields: ZENDESK_MAPPER.map(([id, value]) => ({ id, value: value(request) })),
          },
        },
      });
    },
  },
);
