import { calls } from '#platform/core/remote/calls';

export const titleCalls = calls('Player', {
  structs: {
    /** 0 locked, 1 active, 2 to be activated; the time in milliseconds. */
    TitleInfo: { titleId: 'int', status: 'int', activeTime: 'int48' },
  },
  hall: {
    getTitleList: '',
    activateTitle: 'titleId: int',
    /** The answer is the player's `titleId`. */
    useTitle: 'titleId: int',
  },
  client: { onGetTitleList: 'titles: TitleInfo[]', onActivateTitle: 'title: TitleInfo' },
});
