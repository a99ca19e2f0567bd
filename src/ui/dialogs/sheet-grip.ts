import { Directive, ElementRef, Injector, afterNextRender, inject, output } from '@angular/core';

/** How far a sheet must be pulled to close, in px. */
const enough = 80;

/** The grip of a sheet: the sheet follows the finger down, and closes or goes back when it is let go. */
@Directive({
  selector: '[vnSheetGrip]',
  host: {
    '(pointerdown)': 'start($event)',
    '(pointermove)': 'move($event)',
    '(pointerup)': 'end($event)',
    '(pointercancel)': 'letGo()',
  },
})
export class SheetGripDirective {
  readonly pulledDown = output<void>({ alias: 'vnSheetGrip' });

  private readonly injector = inject(Injector);
  private readonly grip = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private startedAt?: number;

  protected start(event: PointerEvent): void {
    this.startedAt = event.clientY;
    this.grip.setPointerCapture(event.pointerId);
  }

  protected move(event: PointerEvent): void {
    this.pull(this.distance(event));
  }

  protected end(event: PointerEvent): void {
    if (this.distance(event) <= enough) {
      this.letGo();
      return;
    }
    this.pulledDown.emit();
    // One that leaves goes on from where it is; only one that stays is still heard of here.
    afterNextRender(() => this.letGo(), { injector: this.injector });
  }

  protected letGo(): void {
    this.startedAt = undefined;
    this.pull(0);
  }

  private distance({ clientY }: PointerEvent): number {
    return Math.max(0, clientY - (this.startedAt ?? clientY));
  }

  private pull(distance: number): void {
    const { style } = this.grip.parentElement!;
    style.translate = distance ? `0 ${distance}px` : '';
    style.transition = distance ? 'none' : '';
  }
}
