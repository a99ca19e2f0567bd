/*
 * Serves both sides of the chat: the bank's route hands a logged-in user signed visitor data, and
 * the chat service's routes take that data back, open a session and find it again by its name.
 * Messages, sessions and files live in the bank's `Conversations`, so two sessions of one user and
 * company share one conversation. No timer delivers the operator's answer: it is added when a
 * route looks up a session after the answer has fallen due.
 */
import { randomUUID } from 'node:crypto';
import { Answer, Refusal } from '../bank.ts';
import type { Area, Call, Routes } from '../core/area.ts';
import { Conversations } from './conversations.ts';

const day = 86_400;

const sessionOf = ({ bank, query }: Call) => bank.get(Conversations).session(query.get('session'));
const pictureType = (name: string) =>
  /\.(png|gif|jpe?g)$/i.exec(name)?.[1].toLowerCase().replace('jpg', 'jpeg');

const settings: Routes = {
  'GET rest/corp/velk/:chat/settings': ({ bank, request, user, company }) => {
    const employeeInfo = { login: user.login, companyId: company.id, name: user.fullName };
    // Counted in seconds, since `open` multiplies it by 1000. The hash covers this number, while
    // the answer carries it as text; JSON writes the two differently, so the phone has to send a
    // number to `start`.
    const expires = Math.floor(Date.now() / 1000) + day;
    return {
      chatUrl: `http://${request.headers.host}/bank/chat/`,
      hash: bank.get(Conversations).sign(employeeInfo, expires),
      expires: `${expires}`,
      employeeInfo,
    };
  },
};

/** Stands in for the chat service: the simulated phone asks here. */
const service: Routes = {
  'POST /bank/chat/start': ({ bank, body }) => ({
    session: bank.get(Conversations).open(body.visitorFields ?? {}),
  }),

  'POST /bank/chat/close': ({ bank, query }) =>
    void bank.get(Conversations).sessions.delete(query.get('session') ?? ''),

  'POST /bank/chat/history': (call) => {
    const { limit, offset } = call.body;
    // Counts back from the newest message: of 10, limit 3 and offset 2 give `slice(-5, -2)`, the
    // sixth to the eighth. At offset 0 the end must be undefined, because `slice(-3, -0)` is
    // empty.
    return sessionOf(call).conversation.messages.slice(-limit - offset, -offset || undefined);
  },

  'POST /bank/chat/state': (call) => ({ unread: sessionOf(call).conversation.unread }),

  'POST /bank/chat/news': (call) => {
    const session = sessionOf(call);
    const { messages, isTyping, unread } = session.conversation;
    const news = messages.slice(session.told);
    // Moves the mark so that a session hears of each message once: told 4 of 6, it now gets the
    // last two.
    session.told = messages.length;
    return { messages: news, isTyping, unread };
  },

  'POST /bank/chat/typing': (call) => {
    const { conversation } = sessionOf(call);
    if (call.body.draft === 'changeStatus') {
      conversation.unread = 0;
    }
  },

  'POST /bank/chat/send': (call) => {
    const { conversation, visitor } = sessionOf(call);
    const text = `${call.body.text ?? ''}`;
    if (!text.trim() || text.length > 32_000) {
      throw new Refusal('400', 'Сообщение пустое или слишком длинное', {}, 400);
    }
    return conversation.write({ text, sender: visitor.name });
  },

  'POST /bank/chat/upload': async (call) => {
    const { conversation, visitor } = sessionOf(call);
    const file = (call.body as FormData).get('file') as File;
    const id = randomUUID();
    call.bank
      .get(Conversations)
      .files.set(id, { name: file.name, content: Buffer.from(await file.arrayBuffer()) });
    const url = `http://${call.request.headers.host}/bank/chat/files/${id}`;
    // Comes after the file is stored, so the link already works when the message is seen.
    conversation.write({
      text: file.name,
      sender: visitor.name,
      url,
      thumbUrl: pictureType(file.name) && url,
    });
  },

  'GET /bank/chat/files/:id': ({ bank, params }) => {
    const file = bank.get(Conversations).files.get(params['id']);
    const type = file && pictureType(file.name);
    return new Answer(file ? 200 : 404, file?.content, {
      'Content-Type': type ? `image/${type}` : 'application/octet-stream',
    });
  },
};

/** The chat with the bank's staff. */
export const chat: Area = { routes: [settings, service] };
