import { calls } from '#platform/core/remote/calls';

export const meridianCalls = calls('Player', {
  /** With the flag, what is short is bought. */
  hall: { reqUpVeinLv: 'coin: int' },
  client: {
    /** Levels as JSON. The client has no table of them. */
    onloadHeroVein: 'rows: string[]',
    onUpVeinLv: 'ret: int, coin: int, row: string',
  },
});
