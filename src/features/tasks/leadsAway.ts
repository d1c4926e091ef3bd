import { LinkUtils } from '#ui/links/LinkUtils';

/** Follows a link from a window. Tells whether it has led out of it, so that the window may close. */
export const leadsAway = (window: string, linkType: number | string, linkProcess: string): boolean =>
  LinkUtils.openTypeLink(Number(linkType), linkProcess) && !linkProcess.includes(window);
