import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function announcements(_router: Router, _context: PlatformContext): void {}
