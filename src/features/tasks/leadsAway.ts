import { LinkUtils } from '#ui/links/LinkUtils';

/**
 * Follows a link in the window `window`. Returns true if the link has opened something else, so that the window can
 * close.
 */
export const leadsAway = (window: string, linkType: number | string, linkProcess: string): boolean =>
  LinkUtils.openTypeLink(Number(linkType), linkProcess) && !linkProcess.includes(window);
