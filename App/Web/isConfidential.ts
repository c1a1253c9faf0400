import { sandboxHost } from '@/Backend/buildConfig';
import { isInDomainList, type Link } from '@/Links';

/** What is sent there can't be read on the way, or is made up: the sandbox has no secrets. */
export const isConfidential = (link: Link): boolean =>
  link.protocol === 'https:' || isInDomainList([sandboxHost], link);
