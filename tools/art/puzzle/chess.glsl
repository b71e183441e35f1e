// A game of chess in the evening sun. rounds: 24
const vec3 SUN = normalize(vec3(-0.75, 0.62, 0.3));

// A turned body that narrows from its foot to its neck.
float body(vec3 p, float foot, float neck, float height) {
  float r = length(p.xz);
  float shape = neck + (foot - neck) * exp(-5.5 * max(p.y, 0.0) / height) + 0.35 * neck * smoothstep(0.75, 1.0, p.y / height);
  float side = 0.75 * (r - shape);
  return max(side, abs(p.y - 0.5 * height) - 0.5 * height);
}

float disc(vec3 p, float y, float radius, float thick) {
  vec2 d = vec2(length(p.xz) - radius + thick, abs(p.y - y));
  return length(max(d, vec2(0))) + min(max(d.x, d.y), 0.0) - thick;
}

float ball(vec3 p, float y, vec3 radii) {
  vec3 q = (p - vec3(0, y, 0)) / radii;
  return (length(q) - 1.0) * min(radii.x, radii.y);
}

float block(vec3 p, vec3 half_) {
  vec3 d = abs(p) - half_;
  return length(max(d, vec3(0))) + min(max(d.x, max(d.y, d.z)), 0.0);
}

float foot(vec3 p, float size) {
  return min(disc(p, 0.06, 0.42 * size, 0.055), min(disc(p, 0.16, 0.36 * size, 0.04), disc(p, 0.23, 0.3 * size, 0.025)));
}

// 0 pawn, 1 rook, 2 bishop, 3 queen, 4 king
float piece(vec3 p, int kind) {
  float far = max(length(p.xz) - 0.5, p.y - 2.3);
  if (far > 0.4) return far;
  if (kind == 0) {
    float d = min(foot(p, 0.9), body(p, 0.34, 0.115, 0.78));
    return min(min(d, disc(p, 0.78, 0.22, 0.03)), ball(p, 0.97, vec3(0.2)));
  }
  if (kind == 1) {
    float d = min(foot(p, 1.0), body(p, 0.36, 0.2, 0.95));
    float tower = max(disc(p, 1.07, 0.31, 0.12), -disc(p, 1.25, 0.2, 0.12));
    vec2 q = abs(vec2(p.x + p.z, p.x - p.z)) * 0.707;
    float gaps = max(min(min(q.x, q.y), min(abs(p.x), abs(p.z))) - 0.035, 1.1 - p.y);
    return min(min(d, disc(p, 0.92, 0.27, 0.03)), max(tower, -gaps));
  }
  float tall = kind == 2 ? 1.08 : kind == 3 ? 1.32 : 1.42;
  float d = min(foot(p, 1.06), body(p, 0.38, 0.13, tall));
  d = min(d, min(disc(p, tall, 0.26, 0.03), disc(p, tall + 0.08, 0.2, 0.025)));
  if (kind == 2) {
    vec3 q = p - vec3(0.12, 1.46, 0);
    q.xy *= turn(0.6);
    float head = max(ball(p, 1.36, vec3(0.19, 0.27, 0.19)), -block(q, vec3(0.16, 0.018, 0.4)));
    return min(d, min(head, ball(p, 1.66, vec3(0.06))));
  }
  float r = length(p.xz), up = (p.y - tall - 0.08) / 0.36;
  float crown = max(0.8 * (r - 0.15 - 0.13 * up * up), abs(up - 0.5) * 0.36 - 0.18);
  if (kind == 3) {
    float around = cos(8.0 * atan(p.x, p.z));
    crown = max(crown, 0.7 * (p.y - tall - 0.39 - 0.045 * around));
    return min(d, min(max(crown, 0.16 - r + 0.3 * (tall + 0.4 - p.y)), min(ball(p, tall + 0.36, vec3(0.15, 0.1, 0.15)), ball(p, tall + 0.5, vec3(0.065)))));
  }
  float cross_ = min(block(p - vec3(0, tall + 0.62, 0), vec3(0.032, 0.14, 0.03)), block(p - vec3(0, tall + 0.65, 0), vec3(0.1, 0.032, 0.03)));
  return min(d, min(min(crown, ball(p, tall + 0.42, vec3(0.25, 0.07, 0.25))), cross_ - 0.012));
}

const int COUNT = 15;
// Column, row, kind and side.
const ivec4 PIECES[COUNT] = ivec4[](ivec4(0, 1, 4, 0), ivec4(-1, 0, 0, 0), ivec4(-2, 1, 1, 0), ivec4(2, 1, 2, 0), ivec4(1, 0, 0, 0),
  ivec4(1, -2, 3, 1), ivec4(0, -1, 0, 1), ivec4(-1, -3, 4, 1), ivec4(-3, -2, 2, 1), ivec4(3, -2, 0, 1),
  ivec4(-2, -2, 0, 1), ivec4(3, -4, 1, 1), ivec4(-3, 0, 0, 0), ivec4(3, 0, 0, 0), ivec4(1, -4, 2, 1));

vec3 placeOf(int i) { return vec3(float(PIECES[i].x) + 0.5, 0.0, float(PIECES[i].y) - 0.5); }

// The pieces that this ray comes near, a bit for each.
uint near(vec3 eye, vec3 ray) {
  uint found = 0u;
  for (int i = 0; i < COUNT; i++) {
    float tall = PIECES[i].z == 0 ? 0.6 : PIECES[i].z == 1 ? 0.66 : 1.06;
    vec3 to = placeOf(i) + vec3(0, tall, 0) - eye;
    vec3 apart = to - max(dot(to, ray), 0.0) * ray;
    if (dot(apart, apart) < tall * tall + 0.2) found |= 1u << uint(i);
  }
  return found;
}

// The board and the table are flat, only the pieces need steps.
float march(vec3 eye, vec3 ray, out int what) {
  what = -3;
  float end = 1e9;
  if (ray.y < 0.0) {
    vec3 top = eye - eye.y / ray.y * ray;
    bool isBoard = eye.y > 0.0 && max(abs(top.x), abs(top.z + 1.0)) < 4.35;
    what = isBoard ? -1 : -2;
    end = -(eye.y + (isBoard ? 0.0 : 0.3)) / ray.y;
  }
  uint pieces = near(eye, ray);
  if (pieces == 0u) return end;
  // Nothing stands higher than the king.
  float t = max(0.01, ray.y < 0.0 ? (2.15 - eye.y) / ray.y : 0.0);
  float last = ray.y > 0.0 ? (2.15 - eye.y) / ray.y : end;
  for (int step_ = 0; step_ < 80 && t < min(last, 20.0); step_++) {
    float nearest = 1e9;
    int which = 0;
    for (int i = 0; i < COUNT; i++) {
      if ((pieces >> uint(i) & 1u) == 0u) continue;
      float d = piece(eye + t * ray - placeOf(i), PIECES[i].z);
      if (d < nearest) { nearest = d; which = i; }
    }
    if (nearest < 0.0008 * (1.0 + t)) { what = which; return t; }
    t += 0.9 * nearest;
  }
  return end;
}

vec3 normalAt(vec3 p, int what) {
  if (what < 0) return vec3(0, 1, 0);
  p -= placeOf(what);
  int kind = PIECES[what].z;
  vec2 e = vec2(1, -1) * 0.0012;
  return normalize(e.xyy * piece(p + e.xyy, kind) + e.yyx * piece(p + e.yyx, kind) + e.yxy * piece(p + e.yxy, kind) + e.xxx * piece(p + e.xxx, kind));
}

vec3 room(vec3 ray) {
  vec3 light = mix(vec3(0.16, 0.09, 0.06), vec3(0.34, 0.32, 0.36), smoothstep(-0.2, 0.9, ray.y));
  // Two tall windows beside the table.
  vec2 wall = ray.yz / max(-ray.x, 0.001);
  float pane = step(0.15, wall.x) * step(wall.x, 1.5) * step(0.08, abs(wall.y - 0.2)) * step(abs(wall.y - 0.2), 0.65);
  light += ray.x < 0.0 ? pane * vec3(4.5, 3.3, 2.2) : vec3(0);
  // Lamps far behind the board, out of focus.
  vec2 far = ray.xy / max(-ray.z, 0.001);
  for (float layer = 0.0; layer < 3.0 && ray.z < 0.0; layer++) {
    vec2 spread = far * (5.5 + 2.0 * layer) + 7.3 * layer, cell = floor(spread);
    vec2 inside = fract(spread) - 0.35 - 0.3 * vec2(hash(cell), hash(cell + 9.0));
    vec3 lamp = mix(vec3(1.3, 0.5, 0.12), mix(vec3(0.2, 0.5, 0.75), vec3(1.0, 0.22, 0.2), step(0.6, hash(cell + 2.0))), step(0.55, hash(cell + 4.0)));
    if (hash(cell + 5.0) > 0.35) light += lamp * smoothstep(0.3, 0.27, length(inside)) * (0.3 + 0.5 * hash(cell + 3.0)) * (0.6 + smoothstep(0.1, 0.3, length(inside)));
  }
  return light;
}

float grain(vec2 p) {
  float rings = 9.0 * (p.x + 0.25 * fbm(vec2(1.5, 0.5) * p, 4));
  return 0.6 * noise(vec2(rings * 2.0, 0.5 * p.y)) + 0.4 * noise(vec2(70.0 * p.x, 2.0 * p.y));
}

vec3 surface(vec3 p, int what) {
  if (what == -2) return vec3(0.2, 0.08, 0.035) * (0.5 + 0.8 * grain(0.4 * p.zx));
  if (what >= 0) {
    float wood = grain(vec2(0.4 * p.x + 0.3 * p.z, 0.6 * p.y) + float(what));
    return PIECES[what].w == 0 ? mix(vec3(0.62, 0.39, 0.18), vec3(0.85, 0.64, 0.38), wood) : mix(vec3(0.022, 0.012, 0.01), vec3(0.09, 0.04, 0.025), wood);
  }
  vec2 square = floor(p.xz);
  bool isRim = max(abs(p.x), abs(p.z + 1.0)) > 4.0;
  if (isRim) return vec3(0.16, 0.06, 0.03) * (0.5 + grain(p.zx));
  bool isDark = mod(square.x + square.y, 2.0) < 0.5;
  float wood = grain(0.7 * p.xz + 7.0 * hash(square));
  return isDark ? mix(vec3(0.12, 0.045, 0.02), vec3(0.25, 0.1, 0.045), wood) : mix(vec3(0.6, 0.4, 0.22), vec3(0.8, 0.6, 0.37), wood);
}

vec3 picture(vec2 p) {
  vec3 eye = vec3(2.1, 2.75, 5.6), target = vec3(0.15, 0.62, -0.3);
  vec3 ray = rayFrom(eye, target, p, 2.35);
  // A lens: what lies before or behind the king is soft.
  vec3 focus = eye + ray * 6.0;
  float angle = 2.0 * PI * rnd(), r = 0.075 * sqrt(rnd());
  eye += r * vec3(cos(angle), sin(angle), 0);
  ray = normalize(focus - eye);

  vec3 light = vec3(0), left = vec3(1), most = vec3(4);
  for (int bounce = 0; bounce < 2; bounce++) {
    int what, ignored;
    float t = march(eye, ray, what);
    if (what == -3) return light + left * min(room(ray), most);
    vec3 at = eye + t * ray, normal = normalAt(at, what);
    eye = at + 0.004 * normal;
    float polish = 0.04 + 0.96 * pow(1.0 - max(dot(-ray, normal), 0.0), 5.0);
    // The polish mirrors the room, not the other pieces: that would take many more rounds.
    light += left * polish * min(room(reflect(ray, normal)), most);
    left *= (1.0 - polish) * surface(at, what);
    vec3 toSun = normalize(SUN + 0.05 * randomAround(vec3(0)));
    float facing = dot(normal, toSun);
    if (facing > 0.0 && march(eye, toSun, ignored) > 1e8) light += left * facing * vec3(3.6, 2.4, 1.4);
    ray = randomAround(normal);
    // Rare bright rays on dull surfaces would only be specks.
    most = vec3(0.9);
  }
  // What further reflections would add.
  return light + left * vec3(0.16, 0.12, 0.1);
}
