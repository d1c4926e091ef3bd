import { calls } from '#platform/core/remote/calls';

/** Times are in seconds of the server's clock. */
export const mailCalls = calls('Player', {
  structs: {
    Mail: {
      title: 'string',
      text: 'lstring',
      /** Empty for system mails. */
      fromName: 'string',
      mailSN: 'int',
      sendTime: 'uint',
      expireTime: 'uint',
      flag: 'int',
      items: 'ItemInfo[]',
      recvItems: 'bool',
    },
  },
  hall: {
    clearMail: '',
    delMail: 'mailSNs: int[]',
    getMailItems: 'mailSN: int',
    sendMail: 'receiver: string, title: string, text: lstring',
    setMailFlag: 'mailSN: int, flag: int',
  },
  client: {
    onDelMail: 'mailSNs: int[]',
    onGetMailItems: 'mailSN: int, ret: int',
    onLoadMails: 'mails: Mail[]',
    onMailFlag: 'mailSN: int, flag: int, expireTime: uint',
    onRecvMail: 'mail: Mail',
  },
});
