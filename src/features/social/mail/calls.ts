import { calls } from '#platform/core/remote/calls';

/** Calls for the player's mails. Times are on the server's clock, in seconds. */
export const mailCalls = calls('Player', {
  structs: {
    Mail: {
      title: 'string',
      text: 'lstring',
      /** Name of the sender; empty for system mails. */
      fromName: 'string',
      mailSN: 'int',
      sendTime: 'uint',
      expireTime: 'uint',
      /**
       * 0 unread, 1 read but with items that weren't claimed yet, 3 read and without such items. The player can only
       * delete mails with 3.
       */
      flag: 'int',
      items: 'ItemInfo[]',
      /** True if the player has claimed the items. */
      recvItems: 'bool',
    },
  },
  hall: {
    clearMail: '',
    delMail: 'mailSNs: int[]',
    getMailItems: 'mailSN: int',
    sendMail: 'receiver: string, title: string, text: lstring',
    /** The mail only changes when the server confirms the flag with `onMailFlag`. */
    setMailFlag: 'mailSN: int, flag: int',
  },
  answers: {
    clearMail: 'onDelMail',
    setMailFlag: 'onMailFlag',
  },
  client: {
    onDelMail: 'mailSNs: int[]',
    onGetMailItems: 'mailSN: int, ret: int',
    onLoadMails: 'mails: Mail[]',
    onMailFlag: 'mailSN: int, flag: int, expireTime: uint',
    onRecvMail: 'mail: Mail',
  },
});
