import { calls } from '#platform/core/remote/calls';

export const titleCalls = calls('Player', {
  structs: {
    /** Status 0: locked, 1: active, 2: can be activated. `activeTime` is in milliseconds. */
    TitleInfo: { titleId: 'int', status: 'int', activeTime: 'int48' },
  },
  hall: {
    getTitleList: '',
    /** Activates a title, which uses up its `needItemId`. */
    activateTitle: 'titleId: int',
    /** Wears an active title. The server changes the player's property `titleId`. */
    useTitle: 'titleId: int',
  },
  client: {
    onGetTitleList: 'titles: TitleInfo[]',
    /** State of the title after `activateTitle`. */
    onActivateTitle: 'title: TitleInfo',
  },
});
