import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';

/** Something that the phone asks its user; question and answer may come in either order. */
export class Question<T> {
  private readonly asked = new BehaviorSubject<((answer: T) => void) | null>(null);

  async ask(): Promise<T> {
    const answer = await new Promise<T>((resolve) => this.asked.next(resolve));
    this.asked.next(null);
    return answer;
  }

  async answer(answer: T): Promise<void> {
    const reply = await firstValueFrom(this.asked.pipe(filter((reply) => !!reply)));
    reply(answer);
  }
}
