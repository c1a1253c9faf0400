/*
 * Answers false at once, without asking the reader anything.
 */
import type * as phone from './rating';

export const askForStars: typeof phone.askForStars = async () => false;

({ askForStars }) satisfies typeof phone;
