import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the player's mails. The client shows up to 50 mails. It keeps further ones until the player has deleted
 * some.
 */
export const mailCalls = calls('Player', {
  structs: {
    Mail: {
      title: 'string',
      /**
       * Text with line breaks as `\n`. System mails can contain the same markup as MsgData, such as links. Mails with a
       * `fromName` are shown as plain text.
       */
      text: 'lstring',
      /** Name of the sender; empty for system mails. */
      fromName: 'string',
      mailSN: 'int',
      sendTime: 'uint',
      /** Time at which the server deletes the mail and sends `onDelMail`. The client only shows the remaining time. */
      expireTime: 'uint',
      /**
       * 0 unread, 1 read but with items that weren't claimed yet, 3 read and without such items. 2 has the same meaning
       * as 3. The player can only delete mails with 2 or 3.
       */
      flag: 'int',
      items: 'ItemInfo[]',
      /** True if the player has claimed the items. */
      recvItems: 'bool',
    },
  },
  hall: {
    /** Deletes all mails with the flag 2 or 3. The client has no button for it. */
    clearMail: '',
    /** Deletes mails. `onDelMail` contains those that the server has deleted. If there are none, no answer is needed. */
    delMail: 'mailSNs: int[]',
    /**
     * Claims the items of a mail. If the mail was already read, also send `onMailFlag` with the flag 3, before or after
     * the answer.
     */
    getMailItems: 'mailSN: int',
    /** The client has no button that sends this call. */
    sendMail: 'receiver: string, title: string, text: lstring',
    /**
     * Asks for the flag 1 when the player has read the mail, or 3 if there are no items to claim. The mail only changes
     * when the server sends `onMailFlag`. To refuse, send no answer.
     */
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
    /** `expireTime` can be a new time. */
    onMailFlag: 'mailSN: int, flag: int, expireTime: uint',
    onRecvMail: 'mail: Mail',
  },
});
